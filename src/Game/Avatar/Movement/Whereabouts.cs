namespace DEZidaz.Avatar;

/// <summary>Cached position and direction of an object. A position that was written is valid for the rest of the tick.</summary>
/// <param name="isReadOnce">True to cache values that were read for the rest of the tick, too.</param>
internal sealed class Whereabouts(bool isReadOnce)
{
    private Vector3 mPosition;
    private Vector3 mForward;
    private int mTick;

    public (Vector3 Position, Vector3 Forward) Read(Transform? transform)
    {
        if (mTick >= Clock.Tick || transform == null)
            return (mPosition, mForward);
        mPosition = transform.Position;
        mForward = transform.Forward;
        if (isReadOnce)
            mTick = Clock.Tick;
        return (mPosition, mForward);
    }

    public void Write(Transform? transform, Vector3 position)
    {
        if (transform != null)
            transform.Position = position;
        mPosition = position;
        mTick = Clock.Tick;
    }

    public void Forget()
    {
        mPosition = default;
        mForward = default;
        mTick = 0;
    }
}
