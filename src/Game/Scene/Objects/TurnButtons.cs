namespace DEZidaz;

/// <summary>
/// State of two buttons that turn something while one is held. A short tap still turns it for a moment, so that a child sees what the
/// button does.
/// </summary>
public sealed class TurnButtons
{
    private const float Shortest = .7f;

    private double mUntil;
    private int mTick;
    private int mWay;

    /// <summary>Direction of the turn: 1, -1, or 0 for none.</summary>
    public int pWay => Clock.Game < mUntil || Clock.Tick <= mTick + 1 ? mWay : 0;

    /// <summary>Must be called in every tick in which a button is held.</summary>
    public void Hold(int way)
    {
        if (way != mWay || Clock.Tick > mTick + 1)
            mUntil = Clock.Game + Shortest;
        mWay = way;
        mTick = Clock.Tick;
    }
}
