namespace ZVQMiniGames.TraceMode;

/// <summary>Key-frame animation that scales its object; the first key applies as soon as it plays.</summary>
public class AnimScale : AnimBase
{
    public ScaleKey[] _Keys;

    public override void Play()
    {
        base.Play();
        if (_Keys.Length > 0)
            mTransform.LocalScale = _Keys[0]._Keys;
    }

    protected override IEnumerable<float> KeyTimes() => _Keys.Select(key => key._Time);

    protected override void Apply() => mTransform.LocalScale = GetScale();

    private Vector3 GetScale()
    {
        if (_Keys.Length == 0)
            return Vector3.One;
        var (from, to, way) = Locate([.. KeyTimes()]);
        return Vector3.Lerp(_Keys[from]._Keys, _Keys[to]._Keys, way);
    }
}
