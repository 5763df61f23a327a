namespace DEZidaz;

/// <summary>A game of the curriculum.</summary>
public class SelectedGame
{
    /// <summary>The kind of game, such as "Tracing".</summary>
    public string ActivityType = "";
}
