namespace DEZidaz;

/// <summary>Turns without end while it is seen.</summary>
public class ObjectRotate : ZVBehaviour
{
    /// <summary>Degrees a second about the own axes.</summary>
    public Vector3 _Speed;
    public bool _Active = true;

    /// <summary>Every call of <see cref="OnStateChange"/> changes the state.</summary>
    public bool _NegateSwitch;

    private bool mIsVisible = true;

    protected override void Update()
    {
        if (mIsVisible && _Active)
            transform.Rotate(_Speed * Clock.Delta);
    }

    protected override void OnSeen(bool seen) => mIsVisible = seen;

    public void OnStateChange(bool switchOn) => _Active = _NegateSwitch ? !_Active : switchOn;
}
