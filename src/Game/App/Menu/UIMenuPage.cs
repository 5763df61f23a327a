namespace DEZidaz;

/// <summary>
/// Base class for the pages of the harbor menu. Their buttons are the signs of houses: a tap plays the name at once, and opens the door
/// that leads in.
/// </summary>
public abstract class UIMenuPage : UI
{
    /// <summary>Opens the destination of a button. Houses call it when their door is open.</summary>
    public abstract void Enter(UIWidget widget);

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        var sign = widget.Get<UISign>();
        // The arrows lead away from the sign that the voice may be speaking of.
        if (sign == null)
            SoundChannel.StopPool(Speech.Pool);
        // The second half of a double tap doesn't begin the name again.
        if (sign != null && sign._Voice != null && !Speech.IsSaying(sign._Voice))
            SoundChannel.Play(sign._Voice, Speech.Pool, true);
        if (sign != null && sign._Spot != null)
            AvAvatar.pStartLocation = sign._Spot.Name;
        if (sign != null && sign._House != null)
            sign._House.Send("OnActivate");
        else
            Enter(widget);
    }
}
