namespace DEZidaz.ParentCenter;

/// <summary>The entry of the area for parents.</summary>
public class UIMainMenu : UI
{
    static UIMainMenu() => Stage.Resetting += () => IsLaunchedFromLogin = false;

    /// <summary>Its back button then leads to the login.</summary>
    public static bool IsLaunchedFromLogin { get; set; }
}
