namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>
/// Small hands tap where others drag. A thing that was only tapped goes to its place by itself, or stays in the hand, where it beckons, until its
/// place is tapped.
/// </summary>
public sealed class TapOrDrag
{
    /// <summary>Pixels: a finger that lifts so near to where it came down has tapped.</summary>
    public const float Reach = 30;
    private const float Swelling = 1.12f;
    private const float SwellTime = .4f;

    /// <summary>Seconds in which a second tap doesn't take back what was just put down.</summary>
    private const float SettleTime = .8f;

    /// <summary>Seconds after which a finger that hasn't moved only rests.</summary>
    private const float RestTime = .6f;

    private SceneObject? mPressed;
    private SceneObject? mInHand;
    private SceneObject? mSource;
    private object? mSettled;
    private double mSettledAt;
    private Vector2 mPressedAt;
    private double mPressedSince;
    private Vector3 mScale;

    /// <summary>Where a tapped thing goes by itself; null if it has to be told.</summary>
    public Func<SceneObject, SceneObject?>? FindPlace { get; set; }

    public bool pIsInHand => mInHand != null;

    public void Press(SceneObject thing, Vector2 place)
    {
        mPressed = thing;
        mPressedAt = place;
        mPressedSince = Clock.Game;
        mSource = null;
    }

    /// <summary>Whether the finger, which is here now, only lies on what it pressed, such as that of a hand that holds the device. Others may take something else then.</summary>
    public bool IsResting(Vector2 place) =>
        mPressed != null && Clock.Game - mPressedSince > RestTime && Vector2.Distance(mPressedAt, place) < Reach;

    /// <summary>Another thing goes on with the finger, such as a copy of what lies in a tray.</summary>
    public void Exchange(SceneObject thing, SceneObject other)
    {
        if (mPressed == thing)
        {
            mPressed = other;
            mSource = thing;
        }
    }

    /// <summary>What is in the hand was taken from there: another tap on it changes nothing.</summary>
    public bool IsSource(SceneObject thing) => mInHand != null && mSource == thing;

    /// <summary>A thing, or its place, that shall be left alone for a moment.</summary>
    public void Settle(object thing)
    {
        mSettled = thing;
        mSettledAt = Clock.Game;
    }

    public bool IsSettling(object thing) => thing == mSettled && Clock.Game - mSettledAt < SettleTime;

    /// <summary>While a thing is in the hand: impatient taps on it leave it there.</summary>
    public void PressAgain(Vector2 place)
    {
        if (Vector2.Distance(mPressedAt, place) < Reach)
            mPressed = mInHand;
    }

    /// <summary>Whether the finger lifts from a thing without having moved it.</summary>
    public bool Lift(SceneObject thing, Vector2 place)
    {
        var isTap = mPressed == thing && Vector2.Distance(mPressedAt, place) < Reach;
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
