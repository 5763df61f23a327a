namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Clickable figure or object that answers a tap with a spoken line, and with a gesture or a little hop.</summary>
public class VillageGreeter : ObjectClickable
{
    /// <summary>Lines and sounds that are played in turn.</summary>
    public AudioSequencer _Lines;

    /// <summary>Scale at the top of the hop, for objects without gestures; 1 for no hop.</summary>
    public float _Hop = 1.12f;

    /// <summary>Further reactions to a tap.</summary>
    public CallList _Answered;

    private Vector3 mSize;

    // Door behind the figure under the pointer, which then receives the pointer's events instead of the figure.
    private VillageDoor? mDoorBehind;

    protected override void OnCreate()
    {
        base.OnCreate();
        mSize = transform.LocalScale;
    }

    public override void OnPointerEnter(PointerEvent e)
    {
        mDoorBehind = e.Camera == null ? null : VillageDoor.Find(e.Camera.ScreenRay(e.Position));
        if (mDoorBehind == null)
            base.OnPointerEnter(e);
        else
            mDoorBehind.OnPointerEnter(e);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        if (mDoorBehind == null)
            base.OnPointerExit(e);
        else
            mDoorBehind.OnPointerExit(e);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        if (mDoorBehind == null)
            base.OnPointerDown(e);
        else
            mDoorBehind.OnPointerDown(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        if (mDoorBehind == null)
            base.OnPointerUp(e);
        else
            mDoorBehind.OnPointerUp(e);
    }

    public override void OnActivate()
    {
        base.OnActivate();
        _Lines.Play(null);
        _Answered.Run();
        if (Get<VillageFigure>() is { } figure)
            figure.PlayNextGesture();
        else if (_Hop != 1)
            Hop();
    }

    private void Hop()
    {
        Tween.Tween.Stop(Owner);
        Tween.Tween.ScaleTo(Owner, mSize, mSize * _Hop, new TweenParam(.14f, true, EaseType.EaseOutQuad));
    }
}
