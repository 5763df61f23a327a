namespace DEZidaz.ParentCenter;

/// <summary>Part of a page that can be hidden as a whole. It forwards its events to the page.</summary>
public class UIPanel : UI
{
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        pEventTarget?.TriggerOnClick(widget, eventData);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        pEventTarget?.TriggerOnSelected(widget, fromUI);
    }

    protected override void OnValueChanged(UIEditBox editBox, string text)
    {
        base.OnValueChanged(editBox, text);
        pEventTarget?.TriggerOnValueChanged(editBox, text);
    }
}
