namespace DEZidaz;

/// <summary>A page of the harbour. Its buttons are the signs of houses: a tap says at once whose house it is, and its open door leads in.</summary>
public abstract class UIMenuPage : UI
{
    /// <summary>Where a button leads; houses call it when their door is open.</summary>
    public abstract void Enter(UIWidget widget);

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        var sign = widget.Get<UISign>();
        if (sign != null && sign._Voice != null)
            SoundChannel.Play(sign._Voice, Speech.Pool, true);
        if (sign != null && sign._Spot != null)
            AvAvatar.pStartLocation = sign._Spot.Name;
        if (sign != null && sign._House != null)
            sign._House.Send("OnActivate");
        else
            Enter(widget);
    }
}
