namespace DEZidaz.Avatar;

/// <summary>Contacts of a walker in one move: the ground on which it stands, and the walls against which it runs.</summary>
public sealed class Footing
{
    /// <summary>Vertical part of the normal of the steepest ground, about 66 degrees.</summary>
    private const float SteepestGround = .4067366f;

    /// <summary>Normal of the ground; zero in the air.</summary>
    public Vector3 Ground { get; private set; }

    /// <summary>Normal of walls and steep slopes; zero if nothing is in the way.</summary>
    public Vector3 Wall { get; private set; }

    public void Clear()
    {
        Ground = default;
        Wall = default;
    }

    /// <param name="normal">Normal of the surface.</param>
    /// <param name="isFlat">True to treat the surface as level, whatever its slope.</param>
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
