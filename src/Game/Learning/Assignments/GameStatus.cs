namespace DEZidaz;

/// <summary>Whether a game of an assignment is done.</summary>
public class GameStatus
{
    public string? GameId;
    public bool Completed;
}
