namespace DEZidaz;

/// <summary>Notes that the parents' area was opened from the login, so that its back button leads there.</summary>
public class ParentCenterCustomLaunch : Component
{
    public void OnLaunch() => ParentCenter.UIMainMenu.IsLaunchedFromLogin = true;

    /// <summary>Resets the flag, since parents may have left the area by another way than the back button.</summary>
    protected override void OnCreate() => ParentCenter.UIMainMenu.IsLaunchedFromLogin = false;
}
