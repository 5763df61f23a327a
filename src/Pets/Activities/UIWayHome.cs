namespace DEZidaz.Pet.Activity;

/// <summary>The way back to the barn. It is open whatever the pet does, so it is no part of the screen that waits for that.</summary>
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
