namespace ZVQMiniGames.TraceMode;

/// <summary>Sheet of stickers to collect.</summary>
public class UiStickers : UI
{
    public UILetterTrace? _TraceMode;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Get<AnimRotation>() is { } dance)
            Destroy(dance);
        if (_TraceMode != null)
            _TraceMode.OnClickSticker(widget);
    }
}
