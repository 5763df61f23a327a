namespace ZVQMiniGames.TraceMode;

/// <summary>Key-frame animation that fades the graphic of its object.</summary>
public class AnimSpriteAlpha : AnimBase
{
    public AlphaKey[] _Keys;

    private Graphic? mSpriteComponent;

    protected override void OnCreate()
    {
        mSpriteComponent = Get<Graphic>();
        if (mSpriteComponent == null)
            Log.Error("AnimSpriteAlpha requires UISprite component.");
        base.OnCreate();
    }

    /// <summary>Fades from the current opacity to another one.</summary>
    public void AnimateTo(float alpha, float time)
    {
        _Keys =
        [
            new AlphaKey { _Alpha = mSpriteComponent == null ? 1 : mSpriteComponent.Color.A },
            new AlphaKey { _Time = time, _Alpha = alpha },
        ];
        Play();
    }

    protected override IEnumerable<float> KeyTimes() => _Keys.Select(key => key._Time);

    protected override void Apply()
    {
        if (mSpriteComponent != null)
            mSpriteComponent.Color = mSpriteComponent.Color.WithAlpha(GetAlpha(mSpriteComponent.Color.A));
    }

    private float GetAlpha(float current)
    {
        if (_Keys.Length == 0)
            return 1;
        if (mTime <= _Keys[0]._Time)
            return current;
        var (from, to, way) = Locate([.. KeyTimes()]);
        return _Keys[from]._Alpha + (_Keys[to]._Alpha - _Keys[from]._Alpha) * way;
    }
}
