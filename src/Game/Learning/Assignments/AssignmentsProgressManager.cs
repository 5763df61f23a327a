namespace DEZidaz;

/// <summary>Leads a child through the lessons that its parents gave it: there are none yet, so every game belongs to the map.</summary>
public class AssignmentsProgressManager : Component
{
    static AssignmentsProgressManager() => Stage.Resetting += () => (pIsAssignmentsAvailable, pAssignmentInprogress) = (false, null);

    public static bool pIsAssignmentsAvailable { get; private set; }

    public static UserAssignment? pAssignmentInprogress { get; private set; }

    /// <summary>A game was left, or played to its end, while there are assignments.</summary>
    public static void OnGameComplete(bool isCompleted)
    {
        OrvaloContentManager.pSelectedGame = null;
        GameUtilities.LoadMainMenu();
    }
}
