namespace DEZidaz;

/// <summary>The login's way into the area for parents.</summary>
public class ParentCenterCustomLaunch : Component
{
    public void OnLaunch() => ParentCenter.UIMainMenu.IsLaunchedFromLogin = true;

    /// <summary>Whoever came this way may have left by another than the back button.</summary>
    protected override void OnCreate() => ParentCenter.UIMainMenu.IsLaunchedFromLogin = false;
}
