namespace DEZidaz.Pet;

/// <summary>How long a <see cref="RopeGame"/> lasts: it ends when nobody pulls for a while. All times are seconds.</summary>
internal sealed class RopeTimes
{
    private const float TimeToBegin = 10;
    private const float TimeAfterPull = 5;
    private const float PullAfterTap = .8f;
    private const float EnoughPull = 5;

    /// <summary>Until it ends by itself; 0 without a game.</summary>
    public float Left { get; set; }

    /// <summary>How long the child has pulled so far.</summary>
    public float Pulled { get; set; }

    /// <summary>The child has pulled long enough for it to be a game.</summary>
    public bool Counts => Pulled > EnoughPull;

    public void Begin() => Left = TimeToBegin;

    /// <summary>False once the child has let go.</summary>
    public bool Pull(bool isHeld, float delta)
    {
        if (isHeld)
            Left = TimeAfterPull;
        else if (Left < TimeAfterPull - PullAfterTap)
            return false;
        Pulled += delta;
        return true;
    }

    /// <summary>True in the moment in which it ends by itself.</summary>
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
