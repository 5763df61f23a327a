namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>What the game waits for.</summary>
public enum ControlState
{
    None = 0,
    DiceRoll = 1,
    PlaceAnswer = 2,
}
