namespace ZVQMiniGames.Calendar.Bosko;

using System.Globalization;
using Asset = DEZidaz.Content.Asset;

/// <summary>A page for stickers: the child writes the days of its month, and sticks on them what it is going to do.</summary>
public class GameManager : ZVQMiniGames.Calendar.GameManager
{
    private const string Game = "Days";

    /// <summary>Words of what one can do on a day.</summary>
    public string[] _Activities;
    public ActivityQuestions _Questions;

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        _Questions.mQuestionList = [.. GameLevels.Get(Game, "mQuestionList").Split(' ').Select(type => int.Parse(type, CultureInfo.InvariantCulture)).Where(type => type > 0)];
        Utilities.Shuffle(_Activities);
        List<Question> questions = [.. _Activities.Take(_Questions.pKinds).Select((activity, index) => Make(activity, $"{index + 1}"))];
        inQuestionResponse.Rounds = [new Round { Questions = questions }];
        // All stickers lie in the tray before the first question, and none is fetched later.
        Asset[] parts = [.. questions.SelectMany(question => question.Parts!.Concat(question.Answers![0].Parts!))];
        var waiting = parts.Length;
        foreach (var part in parts) part.LoadAsset((_, _, _) =>
        {
            if (--waiting == 0 && this != null) base.OnContentLoaded(inQuestionResponse);
        }, null);
    }

    protected override string FindSequencing(UserQuestionResponse response) => $"{m_DateKey} {GameLevels.Get(Game, "mDaysMissing")}, {m_DayKey} {GameLevels.Get(Game, "mDayNamesMissing")}";

    private static Question Make(string activity, string id) => new()
    {
        Id = id,
        Parts = [Voice("chart-put"), Voice("word-" + activity)],
        Answers = [new Answer { Id = id + "-1", Name = activity, IsCorrectAnswer = true, Parts = [new Asset { AssetType = nameof(AssetType.Image), Url = activity + ".png", Name = activity }] }],
    };

    private static Asset Voice(string line) => new() { AssetType = nameof(AssetType.Sound), AssetSubType = "VO", Url = line + ".ogg", Name = line };
}
