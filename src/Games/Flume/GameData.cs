namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>How one school year plays.</summary>
[SceneRecord]
public class GameData
{
    public Grade _Grade;

    /// <summary>Seconds from one boat to the next, without those in which one waits in the dial.</summary>
    public float _PlayerGenerationDelay = 5;
}
