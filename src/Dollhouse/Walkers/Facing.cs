namespace DEZidaz;

/// <summary>Turns a character smoothly in a given direction while it isn't walking.</summary>
internal sealed class Facing
{
    /// <summary>Turning speed in degrees per second.</summary>
    private const float Speed = 480;

    private Quaternion? mGoal;

    public void TurnTo(Quaternion goal) => mGoal = goal;

    /// <summary>Sets a direction to look in; differences in height are ignored.</summary>
    public void Look(Vector3 way)
    {
        way.Y = 0;
        if (way.LengthSquared() > 1e-4f)
            mGoal = Maths.Look(way);
    }

    /// <summary>Stops turning, for instance because the character walks on.</summary>
    public void End() => mGoal = null;

    /// <summary>Turns the character a step further. Called in every tick; does nothing once the direction is reached.</summary>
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
