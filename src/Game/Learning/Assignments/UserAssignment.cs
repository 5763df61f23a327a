namespace DEZidaz;

using System.Globalization;
using System.Text.Json.Serialization;

/// <summary>A lesson that a parent gives a child, and how far the child has come with it.</summary>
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

    /// <summary>When the first of its games was played.</summary>
    public DateTime? StartDate;
    public DateTime? CompletedDate;

    /// <summary>What only this device notes.</summary>
    [JsonIgnore]
    public readonly Dictionary<string, string> _KeyValuePair = [];

    /// <summary>Null until it has come; from then on each game that is played changes it.</summary>
    [JsonIgnore]
    public List<LessonStatus>? mLessonsStatus;

    [JsonIgnore]
    public string pName
    {
        get => _KeyValuePair.GetValueOrDefault(AssignmentNameKey, "");
        set => _KeyValuePair[AssignmentNameKey] = value;
    }

    /// <summary>0 to 100.</summary>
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

    /// <summary>Empty when all games are done, and as long as none are known.</summary>
    [JsonIgnore]
    public string pNextGamePlayId { get; private set; } = "";

    private IEnumerable<GameStatus> Games => (mLessonsStatus ?? []).SelectMany(lesson => lesson.GameStatuses ?? []);

    /// <summary>Gives the lessons with their games, at once if they are known; null if they can't be had.</summary>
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
                // Without any game it can't be played, and isn't done either: the next question may bring them.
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

    /// <summary>A game was played, in whichever lessons it stands.</summary>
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

    public void UpdateNextGameToPlay()
    {
        pNextGamePlayId = Games.FirstOrDefault(game => !game.Completed)?.GameId ?? "";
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
