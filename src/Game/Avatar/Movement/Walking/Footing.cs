namespace DEZidaz.Avatar;

/// <summary>On what a walker stands, and what it runs against, by all that it touched in one move.</summary>
public sealed class Footing
{
    /// <summary>The upward part of the normal of the steepest ground, about 66 degrees.</summary>
    private const float SteepestGround = .4067366f;

    /// <summary>Upwards from the ground; zero in the air.</summary>
    public Vector3 Ground { get; private set; }

    /// <summary>Away from walls and steep slopes; zero where nothing stands in its way.</summary>
    public Vector3 Wall { get; private set; }

    public void Clear()
    {
        Ground = default;
        Wall = default;
    }

    /// <param name="normal">Of the surface that it touched.</param>
    /// <param name="isFlat">The surface counts as level, whatever its slope.</param>
    public void Touch(Vector3 normal, bool isFlat)
    {
        if (normal.Y <= 0)
            return;
        if (normal.Y < SteepestGround)
            Wall = Vector3.Normalize(Wall + normal);
        else
            Ground = Vector3.Normalize(Ground + (isFlat ? Vector3.UnitY : normal));
    }
}
