namespace DEZidaz;

/// <summary>Which way two buttons turn something while one is held. A tap turns it on for a moment, so that a child sees what it is for.</summary>
public sealed class TurnButtons
{
    private const float Shortest = .7f;

    private double mUntil;
    private int mTick;
    private int mWay;

    /// <summary>1, -1, or 0 while nothing turns.</summary>
    public int pWay => Clock.Game < mUntil || Clock.Tick <= mTick + 1 ? mWay : 0;

    /// <summary>In each tick in which the button is held.</summary>
    public void Hold(int way)
    {
        if (way != mWay || Clock.Tick > mTick + 1)
            mUntil = Clock.Game + Shortest;
        mWay = way;
        mTick = Clock.Tick;
    }
}
