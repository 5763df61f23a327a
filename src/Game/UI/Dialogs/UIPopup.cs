namespace DEZidaz;

/// <summary>Modal popup. Its back button hides it.</summary>
public class UIPopup : UI
{
    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            SetExclusive();
        else
            RemoveExclusive();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            pVisible = false;
    }
}
