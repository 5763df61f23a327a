namespace Zidaz;

/// <summary>
/// Position, rotation and scale of an object, relative to its parent and in the world. In meters and degrees,
/// left-handed, y up, z away from the viewer. World values are calculated on demand and cached.
/// </summary>
public class Transform : Component
{
    private Vector3 mPosition;
    private Quaternion mRotation = Quaternion.Identity;
    private Vector3 mScale = Vector3.One;
    private Matrix4x4 mWorld = Matrix4x4.Identity;

    private Quaternion mWorldRotation = Quaternion.Identity;

    // Signs of the scale in the world: -1 for each axis along which an odd number of scales, from here up to the root, is negative.
    private Vector3 mMirror = Vector3.One;
    private bool mWorldKnown;
    private bool mHasChanged = true;

    /// <summary>Raised when the world position changes for the first time since it was last read. Used by colliders.</summary>
    internal Action? Moved;

    public Transform? Parent => Owner.Parent?.Transform;

    [NotInScene]
    public virtual Vector3 LocalPosition
    {
        get => mPosition;
        set
        {
            if (mPosition == value)
                return;
            mPosition = value;
            Invalidate();
        }
    }

    [NotInScene]
    public Quaternion LocalRotation
    {
        get => mRotation;
        set
        {
            if (mRotation == value)
                return;
            mRotation = value;
            Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => mScale;
        set
        {
            if (mScale == value)
                return;
            mScale = value;
            Invalidate();
        }
    }

    /// <summary>Local rotation as Euler angles from 0 to 360 degrees.</summary>
    public Vector3 LocalEuler
    {
        get => Maths.Euler(mRotation);
        set => LocalRotation = Maths.Turn(value);
    }

    [NotInScene]
    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent is { } parent ? Vector3.Transform(value, parent.WorldInverse) : value;
    }

    [NotInScene]
    public Quaternion Rotation
    {
        get
        {
            UpdateWorld();
            return mWorldRotation;
        }
        set =>
            LocalRotation = Parent is { } parent
                ? Quaternion.Normalize(Mirror(Quaternion.Inverse(parent.Rotation) * value, parent.mMirror))
                : value;
    }

    [NotInScene]
    public Vector3 Euler
    {
        get => Maths.Euler(Rotation);
        set => Rotation = Maths.Turn(value);
    }

    /// <summary>Scale in the world. Only approximate below parents that are both rotated and scaled unevenly.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var m = World;
            return mMirror
                * new Vector3(
                    new Vector3(m.M11, m.M12, m.M13).Length(),
                    new Vector3(m.M21, m.M22, m.M23).Length(),
                    new Vector3(m.M31, m.M32, m.M33).Length()
                );
        }
    }

    [NotInScene]
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Maths.Look(value);
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Matrix from local to world space, for row vectors.</summary>
    public Matrix4x4 World
    {
        get
        {
            UpdateWorld();
            return mWorld;
        }
    }

    /// <summary>Matrix from world to local space. Axes scaled to zero, as flat graphics have them, are treated as if their length were 1.</summary>
    public Matrix4x4 WorldInverse
    {
        get
        {
            var world = World;
            if (Matrix4x4.Invert(world, out var inverse))
                return inverse;
            for (var axis = 0; axis < 3; axis++)
            {
                if (new Vector3(world[axis, 0], world[axis, 1], world[axis, 2]).LengthSquared() > 1e-12f)
                    continue;
                var unit = Vector3.Transform(
                    axis == 0 ? Vector3.UnitX
                        : axis == 1 ? Vector3.UnitY
                        : Vector3.UnitZ,
                    mWorldRotation
                );
                world[axis, 0] = unit.X;
                world[axis, 1] = unit.Y;
                world[axis, 2] = unit.Z;
            }
            return Matrix4x4.Invert(world, out inverse) ? inverse : Matrix4x4.Identity;
        }
    }

    /// <summary>Dirty flag: set by each change to the world position, and cleared by whoever uses it.</summary>
    [NotInScene]
    public bool HasChanged
    {
        get => mHasChanged;
        set
        {
            // Updating the cached world position first makes sure that the next change sets the flag again.
            if (!value)
                UpdateWorld();
            mHasChanged = value;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 world) => Vector3.Transform(world, WorldInverse);

    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 DirectionToLocal(Vector3 world) => Vector3.Transform(world, Quaternion.Inverse(Rotation));

    /// <summary>Moves along the object's own axes, or along those of the world.</summary>
    public void Move(Vector3 way, bool inWorld = false) => Position += inWorld ? way : DirectionToWorld(way);

    /// <summary>Rotates about the object's own axes, or about those of the world.</summary>
    public void Rotate(Vector3 euler, bool inWorld = false)
    {
        if (inWorld)
            Rotation = Quaternion.Normalize(Maths.Turn(euler) * Rotation);
        else
            LocalRotation = Quaternion.Normalize(LocalRotation * Maths.Turn(euler));
    }

    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * Maths.DegreesToRadians);
        Position = point + Vector3.Transform(Position - point, rotation);
        Rotation = Quaternion.Normalize(rotation * Rotation);
    }

    public void LookAt(Vector3 point, Vector3? up = null) => Rotation = Maths.Look(point - Position, up);

    /// <summary>Returns position, rotation and scale in the world, to restore them after a change of parent.</summary>
    internal (Vector3 Position, Quaternion Rotation, Vector3 Scale) GetWorldPose() => (Position, Rotation, WorldScale);

    internal void RestoreWorldPose((Vector3 Position, Quaternion Rotation, Vector3 Scale) place)
    {
        Rotation = place.Rotation;
        var around = Parent is { } parent ? parent.WorldScale : Vector3.One;
        LocalScale = new Vector3(
            Part(place.Scale.X, around.X),
            Part(place.Scale.Y, around.Y),
            Part(place.Scale.Z, around.Z)
        );
        Position = place.Position;

        static float Part(float size, float outer) => outer == 0 ? size : size / outer;
    }

    /// <summary>Called when the parent has changed, so that cached values are calculated again.</summary>
    internal virtual void ParentChanged()
    {
        mWorldKnown = true;
        Invalidate();
    }

    /// <summary>Marks the cached world values of this object and all its descendants as outdated.</summary>
    internal void Invalidate()
    {
        if (!mWorldKnown && mHasChanged)
            return;
        mWorldKnown = false;
        mHasChanged = true;
        FramePainter.Invalidate();
        Moved?.Invoke();
        if (Owner is null)
            return;
        for (var i = 0; i < Owner.ChildCount; i++)
            Owner.GetChild(i).Transform.ParentMoved();
    }

    private protected virtual void ParentMoved() => Invalidate();

    /// <summary>Copies the values of another transform. Used when copying objects.</summary>
    internal virtual void CopyFrom(Transform original)
    {
        mPosition = original.mPosition;
        mRotation = original.mRotation;
        mScale = original.mScale;
        mWorldKnown = true;
        Invalidate();
    }

    internal RectTransform ToRect()
    {
        var rect = new RectTransform { Owner = Owner, Moved = Moved };
        rect.CopyFrom(this);
        rect.AnchoredPosition = new Vector2(mPosition.X, mPosition.Y);
        Owner.Exchange(this, rect);
        MarkDestroyed();
        return rect;
    }

    /// <summary>Updates the cached world values, and those of the parents, if they are outdated.</summary>
    private protected void UpdateWorld()
    {
        if (CanvasLayout.IsWaiting)
            CanvasLayout.RunRequested();
        if (mWorldKnown)
            return;
        var parent = Owner?.Parent?.Transform;
        parent?.UpdateWorld();
        mWorldKnown = true;
        mMirror = Vector3.One;
        if (FindOwnPlace(parent, ref mWorld, ref mWorldRotation))
            return;
        mWorld = Matrix4x4.CreateScale(mScale) * Matrix4x4.CreateFromQuaternion(mRotation);
        mWorld.Translation = PlaceInParent;
        mWorldRotation = mRotation;
        mMirror = new Vector3(mScale.X < 0 ? -1 : 1, mScale.Y < 0 ? -1 : 1, mScale.Z < 0 ? -1 : 1);
        if (parent is null)
            return;
        mWorld *= parent.mWorld;
        mWorldRotation = Quaternion.Normalize(parent.mWorldRotation * Mirror(mRotation, parent.mMirror));
        mMirror *= parent.mMirror;
    }

    /// <summary>Mirrors a rotation along the axes with the sign -1, as it looks in a mirror.</summary>
    private static Quaternion Mirror(Quaternion rotation, Vector3 signs) =>
        new(rotation.X * signs.Y * signs.Z, rotation.Y * signs.X * signs.Z, rotation.Z * signs.X * signs.Y, rotation.W);

    private protected virtual Vector3 PlaceInParent => mPosition;

    /// <summary>For transforms whose world position doesn't come from their own values: sets it and returns true.</summary>
    private protected virtual bool FindOwnPlace(Transform? parent, ref Matrix4x4 world, ref Quaternion rotation) =>
        false;

    /// <summary>Called when the number, order, active state or size of the children has changed.</summary>
    internal virtual void ChildrenChanged() { }
}
