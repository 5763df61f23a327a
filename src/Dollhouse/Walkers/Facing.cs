namespace DEZidaz;

/// <summary>Which way somebody in the house looks while it goes nowhere: it turns there little by little.</summary>
internal sealed class Facing
{
    /// <summary>Degrees a second.</summary>
    private const float Speed = 480;

    private Quaternion? mGoal;

    public void TurnTo(Quaternion goal) => mGoal = goal;

    /// <summary>Towards what lies there, at whatever height.</summary>
    public void Look(Vector3 way)
    {
        way.Y = 0;
        if (way.LengthSquared() > 1e-4f)
            mGoal = Maths.Look(way);
    }

    /// <summary>Its way leads it now.</summary>
    public void End() => mGoal = null;

    /// <summary>Once a tick. Who has turned is free again.</summary>
    public void Turn(Transform body)
    {
        if (mGoal is not { } goal)
            return;
        var turned = Maths.TurnTowards(body.Rotation, goal, Speed * Clock.Delta);
        body.Rotation = turned;
        if (turned == goal)
            mGoal = null;
    }
}
