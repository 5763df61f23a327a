namespace DEZidaz.Avatar;

/// <summary>Where something stands and looks. What was written holds for the rest of the tick.</summary>
/// <param name="isReadOnce">Also what was read does; else it is read anew each time.</param>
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
