namespace DEZidaz;

using System.Globalization;
using System.Text.Json.Serialization;

/// <summary>Assignment: a lesson that a parent gives to children, with the progress of one child.</summary>
public class UserAssignment
{
    public const string AssignmentNameKey = "Name";
    public const string AssignmentProgressKey = "Progress";

    public string? Id;
    public string? Standard;

    [JsonPropertyName("classsection")]
    public string? ClassSection;
    public bool Completed;

    [JsonPropertyName("students")]
    public List<string>? Students;

    /// <summary>Time at which the first game was played; null before that.</summary>
    public DateTime? StartDate;
    public DateTime? CompletedDate;

    /// <summary>Local values that aren't sent to the server, such as the name and the progress.</summary>
    [JsonIgnore]
    public readonly Dictionary<string, string> _KeyValuePair = [];

    /// <summary>Lessons with their games. Null until fetched, then updated locally with each game that is played.</summary>
    [JsonIgnore]
    public List<LessonStatus>? mLessonsStatus;

    [JsonIgnore]
    public string pName
    {
        get => _KeyValuePair.GetValueOrDefault(AssignmentNameKey, "");
        set => _KeyValuePair[AssignmentNameKey] = value;
    }

    /// <summary>Progress in per cent.</summary>
    [JsonIgnore]
    public float pProgressPercentage
    {
        get =>
            float.TryParse(
                _KeyValuePair.GetValueOrDefault(AssignmentProgressKey),
                CultureInfo.InvariantCulture,
                out var progress
            ) && !float.IsNaN(progress)
                ? progress
                : 0;
        set => _KeyValuePair[AssignmentProgressKey] = value.ToString(CultureInfo.InvariantCulture);
    }

    [JsonIgnore]
    public bool pIsInprogress => StartDate != null;

    [JsonIgnore]
    public bool pIsCompleted => Completed || pProgressPercentage == 100;

    /// <summary>Id of the next game; empty if all games are done or none are known.</summary>
    [JsonIgnore]
    public string pNextGamePlayId { get; private set; } = "";

    // IDs of the games that the child has quit, in this order.
    private readonly List<string> mPostponed = [];

    private IEnumerable<GameStatus> Games => (mLessonsStatus ?? []).SelectMany(lesson => lesson.GameStatuses ?? []);

    /// <summary>Calls back with the lessons and their games, at once if they are cached, or with null if they can't be fetched.</summary>
    public void GetDetailedStatus(string userID, Action<List<LessonStatus>?>? callback)
    {
        if (mLessonsStatus != null)
        {
            callback?.Invoke(mLessonsStatus);
            return;
        }
        AssignmentHandler.GetUserAssignmentDetailedStatus(
            userID,
            [this],
            Reply<AssignmentStatusResponse>.Then(answer =>
            {
                // A lesson without games is neither playable nor complete. It isn't cached, so that the next call fetches again.
                if (
                    answer?.AssignmentStatusList?.FirstOrDefault()?.LessonStatuses is { } lessons
                    && lessons.Exists(lesson => lesson.GameStatuses is { Count: > 0 })
                )
                    mLessonsStatus = lessons;
                UpdateNextGameToPlay();
                callback?.Invoke(mLessonsStatus);
            }),
            null
        );
    }

    /// <summary>Updates a game in all lessons that contain it, and the progress.</summary>
    public void UpdateGameStatus(string gameId, bool isCompleted)
    {
        foreach (var game in Games.Where(game => game.GameId == gameId))
        {
            game.Completed = isCompleted;
            StartDate ??= ServerTime.pCurrentTime;
        }
        var all = Games.Count();
        pProgressPercentage = all == 0 ? 0 : 100f * Games.Count(game => game.Completed) / all;
        UpdateNextGameToPlay();
    }

    /// <summary>Moves the current game behind the others, so that one that is too hard doesn't hold up the whole lesson.</summary>
    public void PostponeGame()
    {
        mPostponed.Remove(pNextGamePlayId);
        mPostponed.Add(pNextGamePlayId);
        UpdateNextGameToPlay();
    }

    public void UpdateNextGameToPlay()
    {
        var open = Games.Where(game => !game.Completed);
        pNextGamePlayId = open.MinBy(game => mPostponed.IndexOf(game.GameId ?? ""))?.GameId ?? "";
        if (pNextGamePlayId.Length > 0 || !Games.Any())
            return;
        pProgressPercentage = 100;
        Completed = true;
        CompletedDate ??= ServerTime.pCurrentTime;
    }

    public override bool Equals(object? obj) =>
        obj is UserAssignment other && other.Standard == Standard && other.Id == Id;

    public override int GetHashCode() => (Standard?.GetHashCode() ?? 0) ^ (Id?.GetHashCode() ?? 0);
}
