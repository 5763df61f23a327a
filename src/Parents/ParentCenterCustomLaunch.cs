namespace DEZidaz;

/// <summary>The login's way into the area for parents.</summary>
public class ParentCenterCustomLaunch : Component
{
    public void OnLaunch() => ParentCenter.UIMainMenu.IsLaunchedFromLogin = true;
}
