namespace DEZidaz;

/// <summary>The curriculum with the child's progress: none is loaded yet.</summary>
public class UserProductMap
{
    public static void Reset() { }
}
