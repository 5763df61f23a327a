namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>
/// Lets young children tap an item instead of dragging it. The item then flies to its target by itself or, if that is unknown, stays in the
/// hand and pulses until the child taps the target.
/// </summary>
public sealed class TapOrDrag
{
    /// <summary>Greatest distance between press and release for a tap, in pixels.</summary>
    public const float Reach = 30;
    private const float Swelling = 1.12f;
    private const float SwellTime = .4f;

    /// <summary>Time during which another tap doesn't pick up an item that was just put down, in seconds.</summary>
    private const float SettleTime = .8f;

    /// <summary>Time during which a tap on an item that was just put down leaves it there, in seconds.</summary>
    private const float ConfirmTime = 2;

    /// <summary>Time after which a finger that hasn't moved counts as resting, in seconds.</summary>
    private const float RestTime = .6f;

    private SceneObject? mPressed;
    private SceneObject? mInHand;
    private SceneObject? mSource;
    private object? mSettled;
    private double mSettledAt;
    private double mConfirmedUntil;
    private Vector2 mPressedAt;
    private double mPressedSince;

    /// <summary>True once the finger has moved away, even if it comes back.</summary>
    private bool mHasMoved;
    private Vector3 mScale;

    /// <summary>Callback that returns the target of a tapped item, or null if the child has to choose it.</summary>
    public Func<SceneObject, SceneObject?>? FindPlace { get; set; }

    public bool pIsInHand => mInHand != null;

    public void Press(SceneObject thing, Vector2 place)
    {
        mPressed = thing;
        mPressedAt = place;
        mPressedSince = Clock.Game;
        mHasMoved = false;
        mSource = null;
    }

    /// <summary>Called while an item follows a finger. A child that changes its mind and puts the item back hasn't tapped it.</summary>
    public void Move(Vector2 place) => mHasMoved |= Vector2.Distance(mPressedAt, place) >= Reach;

    /// <summary>True if a finger at this point merely rests on what it pressed, like that of a hand holding the device.</summary>
    public bool IsResting(Vector2 place) =>
        mPressed != null && Clock.Game - mPressedSince > RestTime && Vector2.Distance(mPressedAt, place) < Reach;

    /// <summary>
    /// True if the pointer isn't where a finger was lifted, because the other hand plays elsewhere. An item in the hand must not leap there.
    /// </summary>
    public static bool IsPointerElsewhere(Vector2 place) => Vector2.Distance(Inputs.PointerPosition, place) > Reach;

    /// <summary>Passes the press on to another item, such as a copy of one in a tray.</summary>
    public void Exchange(SceneObject thing, SceneObject other)
    {
        if (mPressed == thing)
        {
            mPressed = other;
            mSource = thing;
        }
    }

    /// <summary>True if the item in the hand is a copy of this one. Another tap on it then has no effect.</summary>
    public bool IsSource(SceneObject thing) => mInHand != null && mSource == thing;

    /// <summary>Protects an item or its target from accidental taps for a moment.</summary>
    public void Settle(object thing)
    {
        // An item that a tap has left there isn't new. Otherwise, who keeps tapping could never take it away.
        if (!IsConfirmed(thing))
            mConfirmedUntil = Clock.Game + ConfirmTime;
        mSettled = thing;
        mSettledAt = Clock.Game;
    }

    public bool IsSettling(object thing) => thing == mSettled && Clock.Game - mSettledAt < SettleTime;

    /// <summary>
    /// True if a tap on this item or target only confirms what was just put there. Many children tap the item and then its place, though it
    /// has already flown there.
    /// </summary>
    public bool IsConfirmed(object thing) => thing == mSettled && Clock.Game < mConfirmedUntil;

    /// <summary>Called on a press while an item is in the hand. Impatient taps on that item leave it there.</summary>
    public void PressAgain(Vector2 place)
    {
        mHasMoved = false;
        if (Vector2.Distance(mPressedAt, place) < Reach)
            mPressed = mInHand;
    }

    /// <summary>Called when a finger is released from an item. Returns true for a tap, which means that it has hardly moved.</summary>
    public bool Lift(SceneObject thing, Vector2 place)
    {
        var isTap = mPressed == thing && !mHasMoved && Vector2.Distance(mPressedAt, place) < Reach;
        mPressed = null;
        return isTap;
    }

    public void Keep(SceneObject thing)
    {
        LetGo();
        mInHand = thing;
        mScale = thing.GetFullScale();
        Tween.Tween.ScaleTo(
            thing,
            mScale,
            mScale * Swelling,
            new TweenParam(SwellTime, -1, true, EaseType.EaseInOutSine)
        );
    }

    public void LetGo()
    {
        if (mInHand != null)
        {
            Tween.Tween.Stop(mInHand);
            mInHand.Transform.LocalScale = mScale;
        }
        mInHand = null;
    }
}
