namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>Input that the dice game is waiting for.</summary>
public enum ControlState
{
    None = 0,
    DiceRoll = 1,
    PlaceAnswer = 2,
}
