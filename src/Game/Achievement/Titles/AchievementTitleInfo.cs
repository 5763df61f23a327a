namespace DEZidaz;

/// <summary>Achievement with several levels, and the child's progress in it; the last level brings a trophy.</summary>
public class AchievementTitleInfo
{
    /// <summary>Id of the achievement, and of its task group on the server.</summary>
    public int _ID = -1;
    public LocaleString _TitleText = new("");
    public LocaleString _DescriptionText = new("");
    public string _Icon = "";

    /// <summary>Ids of the levels on the server, in ascending order.</summary>
    public int[] _AchievementInfoIDs = [];
    public int _Multiplier = 1;

    /// <summary>True if it can be earned in this school year.</summary>
    public bool _Visible = true;

    /// <summary>Scene or screen where it is earned; empty if the lessons' games count for it.</summary>
    public string _SceneName = "";

    /// <summary>Marker at which the avatar starts in that scene.</summary>
    public string _TeleportToMarker = "";

    /// <summary>Progress of the child; null until it is loaded.</summary>
    public UserAchievementTaskInfo? _AchievementTaskInfo;

    /// <summary>True if the child claims the rewards by hand.</summary>
    public bool _Redeemable;

    /// <summary>Item id of the trophy; below 1 if there is none.</summary>
    public int _TrophyRewardItemID;

    /// <summary>Voice-over with the achievement's name.</summary>
    public SoundClip? pVoice => Library.Load<SoundClip>($"trophy-{_ID % AchievementConfig.YearStep}");

    public float pProgress =>
        _AchievementTaskInfo is { pTargetValue: > 0 } standing ? (float)standing._Counter / standing.pTargetValue : 0;

    public string pProgressText =>
        $"{(_AchievementTaskInfo?._Counter ?? 0) * _Multiplier}/{(_AchievementTaskInfo?.pTargetValue ?? 0) * _Multiplier}";

    /// <summary>Number of completed levels.</summary>
    public int pStars =>
        _AchievementTaskInfo is not { } standing ? 0
        : standing._CountRemForNext == 0 ? _AchievementInfoIDs.Length
        : standing._Level;

    public int pPreviousLevelTarget =>
        _AchievementTaskInfo is { _Level: > 0 } standing
        && standing._Level < _AchievementInfoIDs.Length
        && AchievementManager.FindAchievementTaskInfo(_AchievementInfoIDs[standing._Level]) is { Cumulative: true }
            ? AchievementManager.FindAchievementTaskInfo(_AchievementInfoIDs[standing._Level - 1])?.PointValue ?? 0
            : 0;

    /// <summary>Progress over all levels, from 0 to 1.</summary>
    public float pRelativeLevelProgress
    {
        get
        {
            if (_AchievementTaskInfo is not { } standing || _AchievementInfoIDs.Length == 0)
                return 0;
            if (standing._CountRemForNext == 0)
                return 1;
            return 1f
                / _AchievementInfoIDs.Length
                * (
                    (float)(standing._Counter - pPreviousLevelTarget) / (standing.pTargetValue - pPreviousLevelTarget)
                    + standing._Level
                );
        }
    }
}
