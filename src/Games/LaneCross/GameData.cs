namespace ZVQMiniGames.LaneCross;

[SceneRecord]
public class GameData
{
    public Grade _Grade;

    /// <summary>Right answers in a round for each step up to a harder level.</summary>
    public int _MinNumberOfAnswerToLevelUp = 3;

    /// <summary>Collisions in a game after which the lanes slow down, and after which they are swept free.</summary>
    public int _HitCountToReduceLaneSpeed = 2;
    public int _HitCountToRemoveLane = 4;

    /// <summary>Wrong answers after which the right one is shown, and the question doesn't count as known.</summary>
    public int _MaxAllowedAttemptPerQuestion = 4;

    /// <summary>From easy to hard.</summary>
    public LevelData[] _LevelData;
}
