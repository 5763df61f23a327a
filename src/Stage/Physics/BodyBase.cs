namespace Zidaz;

/// <summary>What falls and is pushed in either world. It takes the solid colliders of its object and of those below with it.</summary>
public abstract class BodyBase : Component
{
    private Vector3 mSpeed;

    /// <summary>Moved by code alone; others bounce off it.</summary>
    public bool IsKinematic { get; set; }

    public float Mass { get; set; } = 1;

    /// <summary>In units a second.</summary>
    private protected Vector3 Speed
    {
        get => Solid == null ? mSpeed : Solid.Velocity;
        set
        {
            mSpeed = value;
            if (Solid != null) Solid.Velocity = value;
        }
    }

    /// <summary>It in the simulation, while that moves it. The speed outlasts both coming and going.</summary>
    internal SolidThing? Solid
    {
        get;
        set
        {
            var speed = Speed;
            field = value;
            Speed = speed;
        }
    }

    /// <summary>The gravity that it feels.</summary>
    internal abstract Vector3 Pull { get; }

    /// <summary>False also for what is hidden far outside the world.</summary>
    internal bool IsMoving => IsActive && !IsKinematic && ColliderWorld.Reaches(Transform.Position);
}
