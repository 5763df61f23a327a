namespace DEZidaz;

/// <summary>Completion state of a game within an assignment.</summary>
public class GameStatus
{
    public string? GameId;
    public bool Completed;
}
