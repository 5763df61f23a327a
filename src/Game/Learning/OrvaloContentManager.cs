namespace DEZidaz;

/// <summary>The learning game that is selected for play: none yet.</summary>
public class OrvaloContentManager
{
    public static SelectedGame? pSelectedGame { get; set; }

    public static void ResetValues() => pSelectedGame = null;
}
