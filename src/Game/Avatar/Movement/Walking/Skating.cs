namespace DEZidaz.Avatar;

/// <summary>Speed of a skater, which grows with every push and drops slowly without one.</summary>
public sealed class Skating
{
    /// <summary>Negative when going backwards.</summary>
    private float mSpeed;

    /// <summary>Returns the new speed.</summary>
    /// <param name="ahead">Stick position from -1 to 1.</param>
    /// <param name="speed">Current speed in any direction.</param>
    public float Push(float ahead, float speed, AvatarStateData data, float delta)
    {
        var change = data._Acceleration * delta;
        if (ahead > 0)
            mSpeed = Math.Min(speed + change, data._MaxForwardSpeed);
        else if (ahead < 0)
            mSpeed = -Math.Min(speed + change, data._MaxBackwardSpeed);
        else if (mSpeed != 0)
            mSpeed = speed > change ? MathF.CopySign(speed - change, mSpeed) : 0;
        return mSpeed;
    }
}
