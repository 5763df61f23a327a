namespace ZVQMiniGames.TraceMode;

/// <summary>Key-frame animation that moves its object straight from key to key.</summary>
public class AnimPosition : AnimBase
{
    public PosKey[] _Keys;

    protected override IEnumerable<float> KeyTimes() => _Keys.Select(key => key._Time);

    protected override void Apply() => mTransform.Position = GetPosition();

    private Vector3 GetPosition()
    {
        if (_Keys.Length == 0)
            return Vector3.Zero;
        var (from, to, way) = Locate([.. KeyTimes()]);
        return Vector3.Lerp(_Keys[from]._Position, _Keys[to]._Position, way);
    }
}
