namespace DEZidaz;

/// <summary>Who plays.</summary>
public class UserInfo
{
    public string? ParentUserID;

    static UserInfo() => Stage.Resetting += () => pInstance = null;

    public static UserInfo? pInstance { get; set; }

    public static bool pIsReady => pInstance != null;
}
