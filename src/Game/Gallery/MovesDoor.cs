/*
 * Derives the door's state from the scene clock alone and eases the turn towards it, while the
 * link switches at once.
 */
namespace DEZidaz.Gallery;

/// <summary>Door that opens and closes at regular intervals, together with its navigation link.</summary>
public sealed class MovesDoor : Component
{
    public NavigationLink _Link;

    public float _Seconds = 3;
    public float _OpenTurn = -100;

    private float mTurn;
    private float mClosed;

    protected override void Start()
    {
        base.Start();
        mClosed = Transform.LocalEuler.Y;
    }

    protected override void Update()
    {
        base.Update();
        // With 3 seconds, the clock repeats from 0 to 6: closed up to 3, then open.
        _Link.Enabled = Maths.Repeat(Clock.Scene, _Seconds * 2) > _Seconds;
        mTurn = Maths.Lerp(mTurn, _Link.Enabled ? _OpenTurn : 0, Clock.Delta * 8);
        Transform.LocalEuler = new Vector3(0, mClosed + mTurn, 0);
    }
}
