namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Settings for one grade.</summary>
[SceneRecord]
public class GameData
{
    public Grade _Grade;

    /// <summary>Seconds from one boat to the next, not counting the time while one waits in the dial.</summary>
    public float _PlayerGenerationDelay = 5;
}
