namespace DEZidaz.ParentCenter;

/// <summary>A part of a page that can be hidden as a whole. What is done in it, the page hears as its own.</summary>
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
