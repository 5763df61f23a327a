namespace ZVQMiniGames.LaneCross;

/// <summary>Settings of a lane game for one grade.</summary>
[SceneRecord]
public class GameData
{
    public Grade _Grade;

    /// <summary>Number of right answers in a round that leads to the next level.</summary>
    public int _MinNumberOfAnswerToLevelUp = 3;

    /// <summary>Collisions in a game after which the lanes slow down.</summary>
    public int _HitCountToReduceLaneSpeed = 2;

    /// <summary>Collisions in a game after which the lanes are cleared.</summary>
    public int _HitCountToRemoveLane = 4;

    /// <summary>Wrong answers after which the right one is shown and the question counts as failed.</summary>
    public int _MaxAllowedAttemptPerQuestion = 4;

    /// <summary>Levels from easy to hard.</summary>
    public LevelData[] _LevelData;
}
