namespace DEZidaz;

/// <summary>The lessons that parents give: none are kept yet.</summary>
public static class AssignmentHandler
{
    public static void Clear() { }
}
