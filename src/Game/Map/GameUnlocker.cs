namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Cheat that completes the next games of a map: it reports correct answers for each, as if it had been played.</summary>
public class GameUnlocker
{
    private readonly List<UserProductMap> mGamesToUnlock = [];

    /// <summary>Completes at least one game, if any is left. The map is refreshed after the last one.</summary>
    public void Unlock(UserProductMap map, int count)
    {
        var games = (map.SubGroup ?? [])
            .Where(lesson => !lesson.IsCompleted())
            .SelectMany(lesson => lesson.SubGroup ?? [])
            .Where(game => !game.IsCompleted())
            .Take(Math.Max(count, 1))
            .ToList();
        mGamesToUnlock.AddRange(games);
        foreach (var game in games)
            ContentService.GetUserQuestions(
                new UserQuestionRequest { GameID = game.Id },
                Reply<UserQuestionResponse>.Then(set => Answer(game, set)),
                null
            );
    }

    private void Answer(UserProductMap game, UserQuestionResponse? set)
    {
        if (set != null)
        {
            ContentService.SetUserAnswers(
                UserAnswer.AnswerAll(game.Id, set),
                Reply<object>.Then(answer => End(game, answer is not null)),
                null
            );
            return;
        }
        ZVDebug.LogError($"Get Questions failed for : {game.Name}   GameId : {game.Id}");
        End(game, false);
    }

    private void End(UserProductMap game, bool isAnswered)
    {
        if (isAnswered)
        {
            ZVDebug.Log("Unlocked game : " + game.Name);
        }
        else
        {
            (game.UserGameDetails ??= new UserGameDetail()).Status = Status.Completed;
            ZVDebug.LogError("Unlocked failed for : " + game.Name);
        }
        mGamesToUnlock.Remove(game);
        if (mGamesToUnlock.Count == 0 && Stage.FindFirst<Map>() is { } map)
            map.RegerateDotsOnMap();
    }
}
