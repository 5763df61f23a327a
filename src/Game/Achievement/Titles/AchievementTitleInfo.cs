namespace DEZidaz;

/// <summary>Something that one can become good at, in several levels; the last one brings a trophy.</summary>
public class AchievementTitleInfo
{
    /// <summary>The server's group of levels.</summary>
    public int _ID = -1;
    public LocaleString _TitleText = new("");
    public LocaleString _DescriptionText = new("");
    public string _Icon = "";

    /// <summary>The server's ids of the levels, in their order.</summary>
    public int[] _AchievementInfoIDs = [];
    public int _Multiplier = 1;

    /// <summary>It can be won in this school year.</summary>
    public bool _Visible = true;

    /// <summary>Where it is done, and where the child stands there; without a place it is in the next lesson.</summary>
    public string _SceneName = "";
    public string _TeleportToMarker = "";

    /// <summary>How far the child has come; none until it was asked for.</summary>
    public UserAchievementTaskInfo? _AchievementTaskInfo;

    /// <summary>Its rewards wait until the child fetches them.</summary>
    public bool _Redeemable;

    /// <summary>Below 1 there is none.</summary>
    public int _TrophyRewardItemID;

    /// <summary>Says what it is called.</summary>
    public SoundClip? pVoice => Library.Load<SoundClip>($"trophy-{_ID % AchievementConfig.YearStep}");

    public float pProgress =>
        _AchievementTaskInfo is { pTargetValue: > 0 } standing ? (float)standing._Counter / standing.pTargetValue : 0;

    public string pProgressText =>
        $"{(_AchievementTaskInfo?._Counter ?? 0) * _Multiplier}/{(_AchievementTaskInfo?.pTargetValue ?? 0) * _Multiplier}";

    /// <summary>Completed levels.</summary>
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

    /// <summary>Over all levels, from 0 to 1.</summary>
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
