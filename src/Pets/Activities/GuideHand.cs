namespace DEZidaz.Pet.Activity;

using DEZidaz.CommonInventory;
using DEZidaz.Tween;

/// <summary>
/// Base class of tutorial hints: after a while without input, an animated hand demonstrates the next tap or drag.
/// </summary>
public abstract class GuideHand : Component
{
    // In seconds: one loop of the gesture, the pause before the hand moves, and its movement.
    private const float Round = 2;
    private const float Still = .4f;
    private const float Way = 1;

    /// <summary>Offset of the fingertip from the center of the hand's picture.</summary>
    private static readonly Vector2 mFinger = new(-34, 46);

    /// <summary>Offset at which a tap gesture starts.</summary>
    private static readonly Vector2 mApproach = new(10, -16);

    public RectTransform _Hand;

    /// <summary>Seconds without input before the hand appears.</summary>
    public float _Delay = 2.5f;

    private float mIdle;

    /// <summary>Start and end of the gesture in screen coordinates; null while there is nothing to show.</summary>
    protected abstract (Vector2 From, Vector2 To)? FindWay();

    /// <summary>Tap gesture on a widget; null while the widget is still sliding in from the left.</summary>
    protected static (Vector2, Vector2)? Tap(UIWidget? widget)
    {
        if (widget == null)
            return null;
        var place = widget.Owner.Rect!.Position;
        return place.X < 0 ? null : Tap(new Vector2(place.X, place.Y));
    }

    protected static (Vector2, Vector2) Tap(Vector2 place)
    {
        var side = PointingHand.FindScale(place, place);
        return (place + mApproach * new Vector2(side.X, side.Y), place);
    }

    /// <summary>
    /// Tap gesture on the first item in the visible part of a tray, which the child may have scrolled. Null while
    /// another hand leads to a different activity.
    /// </summary>
    protected static (Vector2, Vector2)? TapFirst(UIInventorySelectMenu? tray) =>
        tray.OrNull() is { pVisible: true } menu && menu.pParentUI is not UIActivities { pIsLed: true }
            ? Tap(
                menu.pChildWidgets.Find(entry =>
                    entry.Owner.Active && entry.pData is InventorySelectItemData && menu.IsInView(entry)
                )
            )
            : null;

    protected static Vector2 OnScreen(Camera view, Vector3 place)
    {
        var point = view.WorldToScreen(place);
        return new Vector2(point.X, point.Y);
    }

    protected override void Update()
    {
        if (Inputs.AnyBusy || FindWay() is not { } way)
        {
            mIdle = 0;
            _Hand.Owner.Active = false;
            return;
        }
        mIdle += Clock.Delta;
        _Hand.Owner.Active = mIdle > _Delay;
        var share = Math.Clamp(((mIdle - _Delay) % Round - Still) / Way, 0, 1);
        var tip = Vector2.Lerp(way.From, way.To, EaseCurve.EaseInOutSine(0, 1, share));
        _Hand.LocalScale = PointingHand.FindScale(way.From, way.To);
        _Hand.Position = new Vector3(tip, 0) - new Vector3(mFinger, 0) * _Hand.LocalScale;
    }
}
