namespace DEZidaz;

/// <summary>Rotates an object continuously while it is visible.</summary>
public class ObjectRotate : ZVBehaviour
{
    /// <summary>Degrees per second about the object's own axes.</summary>
    public Vector3 _Speed;
    public bool _Active = true;

    /// <summary>Makes every call of <see cref="OnStateChange"/> toggle the state, whatever its argument.</summary>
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
