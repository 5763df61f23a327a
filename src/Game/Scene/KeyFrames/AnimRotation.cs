namespace ZVQMiniGames.TraceMode;

/// <summary>Key-frame animation that turns its object; each Euler angle is interpolated by itself.</summary>
public class AnimRotation : AnimBase
{
    public RotationKey[] _Keys;

    protected override IEnumerable<float> KeyTimes() => _Keys.Select(key => key._Time);

    protected override void Apply() => mTransform.Euler = GetRotation();

    private Vector3 GetRotation()
    {
        if (_Keys.Length == 0)
            return Vector3.Zero;
        var (from, to, way) = Locate([.. KeyTimes()]);
        return Vector3.Lerp(_Keys[from]._Rotation, _Keys[to]._Rotation, way);
    }
}
