namespace DEZidaz.Pet.Activity;

/// <summary>
/// Button back to the barn. A screen of its own, so that it works even while the activity screen is locked.
/// </summary>
public class UIWayHome : UI
{
    public string _SceneKey = "WumbleStable";

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            Ways.Go(_SceneKey);
    }
}
