namespace Zidaz;

/// <summary>
/// Which finger plays the mouse's part: the first one that comes down. One that only rests on the screen, such as the thumb of the hand
/// that holds the device, leaves it to the next.
/// </summary>
internal sealed class PlayingFinger
{
    /// <summary>Seconds after which a finger that hasn't moved only rests, as soon as another one comes.</summary>
    private const float RestTime = .6f;

    /// <summary>Seconds after which a finger that is alone and hasn't moved does nothing any more.</summary>
    private const float LongRestTime = 4;

    /// <summary>Pixels that a finger at rest may shift.</summary>
    private const float Reach = 30;

    private readonly Dictionary<int, (Vector2 Place, double Since)> mPlaces = [];
    private readonly HashSet<int> mResting = [];
    private int? mNumber;

    /// <summary>Null while none is down, or all rest.</summary>
    public Touch? Touch { get; private set; }

    /// <summary>None plays, or the one that does hasn't moved for long.</summary>
    public bool IsIdle => mNumber is not { } number || Clock.Real - mPlaces[number].Since > LongRestTime;

    /// <summary>Whether a finger has come to rest beside the one that plays.</summary>
    public bool IsResting(int number) => mResting.Contains(number);

    public void Reset()
    {
        mPlaces.Clear();
        mResting.Clear();
        mNumber = null;
        Touch = null;
    }

    public void Follow(IReadOnlyList<Touch> touches)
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

    /// <summary>Whether it comes down, or wakes from its rest.</summary>
    private bool Begins(Touch touch, bool hasNew)
    {
        var isNew = touch.Phase == TouchPhase.Began;
        if (isNew || Vector2.Distance(touch.Position, mPlaces[touch.Number].Place) > Reach)
        {
            mPlaces[touch.Number] = (touch.Position, Clock.Real);
            return (mResting.Remove(touch.Number) || isNew) && touch.Phase < TouchPhase.Ended;
        }
        if (hasNew && touch.Phase < TouchPhase.Ended && Clock.Real - mPlaces[touch.Number].Since > RestTime)
            mResting.Add(touch.Number);
        return false;
    }
}
