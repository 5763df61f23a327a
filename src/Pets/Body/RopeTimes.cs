namespace DEZidaz.Pet;

/// <summary>
/// Timer of a <see cref="RopeGame"/>, which ends when nobody has pulled for a while. All times in seconds.
/// </summary>
internal sealed class RopeTimes
{
    private const float TimeToBegin = 10;
    private const float TimeAfterPull = 5;
    private const float PullAfterTap = .8f;
    private const float EnoughPull = 5;

    /// <summary>Time until the game ends by itself; 0 if there is none.</summary>
    public float Left { get; set; }

    /// <summary>Total time that the child has pulled.</summary>
    public float Pulled { get; set; }

    /// <summary>True if the child has pulled long enough for the game to count.</summary>
    public bool Counts => Pulled > EnoughPull;

    public void Begin() => Left = TimeToBegin;

    /// <summary>Returns false once the child has let go.</summary>
    public bool Pull(bool isHeld, float delta)
    {
        if (isHeld)
            Left = TimeAfterPull;
        else if (Left < TimeAfterPull - PullAfterTap)
            return false;
        Pulled += delta;
        return true;
    }

    /// <summary>Returns true in the tick in which the game ends by itself.</summary>
    public bool Wait(float delta)
    {
        if (Left <= 0)
            return false;
        Left -= delta;
        return Left <= 0;
    }

    public void End()
    {
        Left = 0;
        Pulled = 0;
    }
}
