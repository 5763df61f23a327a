namespace DEZidaz;

/// <summary>Who plays.</summary>
public class UserInfo
{
    public static bool pIsReady => true;
}
