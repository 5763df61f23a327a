namespace DEZidaz;

public class FUEManager : Component
{
    public static void Reset() { }
}
