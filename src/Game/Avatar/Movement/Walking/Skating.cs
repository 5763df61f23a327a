namespace DEZidaz.Avatar;

/// <summary>Gains speed push by push, and coasts along without one.</summary>
public sealed class Skating
{
    /// <summary>Below 0 it goes backwards.</summary>
    private float mSpeed;

    /// <summary>The speed that it wants.</summary>
    /// <param name="ahead">The stick, from -1 to 1.</param>
    /// <param name="speed">How fast it goes, whatever way.</param>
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
