namespace Zidaz;

/// <summary>
/// Chooses the primary touch, which emulates the mouse: normally the first finger. A finger that merely rests on the
/// screen, such as the thumb of the hand holding the device, is ignored in favour of the next one.
/// </summary>
internal sealed class PrimaryTouch
{
    /// <summary>Seconds after which a finger that hasn't moved is considered resting, once another one touches the screen.</summary>
    private const float RestTime = .6f;

    /// <summary>Seconds after which a single finger that hasn't moved counts as idle.</summary>
    private const float LongRestTime = 4;

    /// <summary>Distance in pixels that a resting finger may drift.</summary>
    private const float MaxRestingDrift = 30;

    private readonly Dictionary<int, (Vector2 Place, double Since)> mPlaces = [];
    private readonly HashSet<int> mResting = [];
    private int? mNumber;

    /// <summary>The primary touch, or null if no finger is down or all are resting.</summary>
    public Touch? Touch { get; private set; }

    /// <summary>True if there is no primary touch, or it hasn't moved for a while.</summary>
    public bool IsIdle => mNumber is not { } number || Clock.Real - mPlaces[number].Since > LongRestTime;

    /// <summary>True if this finger rests while another one plays.</summary>
    public bool IsResting(int number) => mResting.Contains(number);

    public void Reset()
    {
        mPlaces.Clear();
        mResting.Clear();
        mNumber = null;
        Touch = null;
    }

    public void Update(IReadOnlyList<Touch> touches)
    {
        var hasNew = false;
        for (var i = 0; i < touches.Count; i++)
            hasNew |= touches[i].Phase == TouchPhase.Began;
        Touch? goesOn = null;
        Touch? begins = null;
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (Begins(touch, hasNew))
                begins ??= touch;
            else if (touch.Number == mNumber && !mResting.Contains(touch.Number))
                goesOn = touch;
        }
        Touch = goesOn ?? begins;
        mNumber = Touch?.Number;
    }

    /// <summary>True if the touch has just begun or a resting finger moves again.</summary>
    private bool Begins(Touch touch, bool hasNew)
    {
        var isNew = touch.Phase == TouchPhase.Began;
        if (isNew || Vector2.Distance(touch.Position, mPlaces[touch.Number].Place) > MaxRestingDrift)
        {
            mPlaces[touch.Number] = (touch.Position, Clock.Real);
            return (mResting.Remove(touch.Number) || isNew) && touch.Phase < TouchPhase.Ended;
        }
        if (hasNew && touch.Phase < TouchPhase.Ended && Clock.Real - mPlaces[touch.Number].Since > RestTime)
            mResting.Add(touch.Number);
        return false;
    }
}
