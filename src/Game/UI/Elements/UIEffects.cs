namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Look and sound of a widget in one state: position, scale, color and sprite of its graphics, sound, particles.</summary>
[SceneRecord]
public class UIEffects
{
    public Sound _Clip = new();
    public PositionEffect _PositionEffect = new();
    public ScaleEffect _ScaleEffect = new();
    public ColorEffect _ColorEffect = new();
    public SpriteEffect _SpriteEffect = new();
    public ParticleEffect _ParticleEffect = new();

    /// <summary>Time after which the effects end by themselves, in seconds; unlimited if 0 or less.</summary>
    public float _MaxDuration = -1;

    /// <summary>Voice-over that a widget played last. The next widget may interrupt this one, but no other speech.</summary>
    private static SoundClip? mSaid;

    private SoundChannel? mChannel;

    static UIEffects() => Stage.Resetting += () => mSaid = null;

    public bool pIsOn { get; set; }

    public void PlaySound(bool on)
    {
        if (on)
        {
            if (_Clip._AudioClip == null || _Clip._Settings._Pool.Length == 0)
                return;
            var isVoice = _Clip._Settings._Pool == Speech.Pool;
            mChannel = _Clip.Play(isVoice && Speech.IsSaying(mSaid));
            if (isVoice && mChannel != null)
                mSaid = _Clip._AudioClip;
            return;
        }
        // The channel may have been reused for another clip.
        if (mChannel != null && SoundChannel.ClipCompare(mChannel.pClip, _Clip._AudioClip))
            mChannel.Stop();
        mChannel = null;
    }

    public void PlayParticle(bool isPlay)
    {
        foreach (var entry in _ParticleEffect._Particles)
        {
            if (entry._Particle == null)
                continue;
            if (isPlay && entry._StartSize != 0)
                entry._Particle.StartSize = entry._StartSize;
            if (isPlay)
                entry._Particle.Play();
            else
                entry._Particle.Stop();
        }
    }

    /// <summary>Settings of an effect for a single graphic.</summary>
    [SceneRecord]
    public class EffectData
    {
        public Graphic? _Widget;
        public float _Time = .1f;
    }

    [SceneRecord]
    public class PositionEffectData : EffectData
    {
        /// <summary>Target position in local space; an offset only in <see cref="EffectBase{TValue, TData}.ShowEffect"/>.</summary>
        public Vector3 _Offset;
        public EaseType _PositionEffect = EaseType.EaseInOutBack;
    }

    [SceneRecord]
    public class ScaleEffectData : EffectData
    {
        public Vector3 _Scale = new(1.5f, 1.5f, 0);
        public EaseType _ScaleEffect = EaseType.EaseInOutBack;
    }

    [SceneRecord]
    public class ColorEffectData : EffectData
    {
        public Color _Color = Color.Grey;
        public EaseType _ColorEffect = EaseType.EaseInOutBack;
    }

    [SceneRecord]
    public class SpriteEffectData : EffectData
    {
        public Sprite? _Sprite;
    }

    /// <summary>
    /// Effect of one type for any number of graphics. Widgets animate the graphics to the values of the entries. <see cref="ShowEffect"/>
    /// starts from the recorded original values instead: positions are then offsets, and scales are factors.
    /// </summary>
    public abstract class EffectBase<TValue, TData>
        where TData : EffectData, new()
    {
        public bool _UseEffect;
        public TData[] _ApplyTo = [];

        private TValue[] mOriginalValues = [];

        public virtual void CacheOriginalValues()
        {
            mOriginalValues = new TValue[_ApplyTo.Length];
            for (var i = 0; i < _ApplyTo.Length; i++)
                CacheOriginalValue(i);
        }

        public virtual void CacheOriginalValue(int index)
        {
            if (_ApplyTo[index]._Widget.OrNull() is { } graphic)
                mOriginalValues[index] = Read(graphic);
        }

        public virtual void ShowEffect(bool showEffect)
        {
            if (mOriginalValues.Length != _ApplyTo.Length)
                CacheOriginalValues();
            for (var i = 0; i < _ApplyTo.Length; i++)
                if (_ApplyTo[i]._Widget.OrNull() is { } graphic)
                    Show(graphic, _ApplyTo[i], mOriginalValues[i], showEffect);
        }

        /// <summary>Returns the entry for a graphic, or null if the effect is off or doesn't include the graphic.</summary>
        internal TData? Find(Graphic graphic) =>
            _UseEffect ? Array.Find(_ApplyTo, entry => ReferenceEquals(entry._Widget, graphic)) : null;

        internal void FillReferences(IEnumerable<Graphic> graphics) =>
            _ApplyTo = [.. graphics.Select(graphic => new TData { _Widget = graphic })];

        protected abstract TValue Read(Graphic graphic);

        protected abstract void Show(Graphic graphic, TData entry, TValue original, bool isOn);
    }

    [SceneRecord]
    public class PositionEffect : EffectBase<Vector3, PositionEffectData>
    {
        protected override Vector3 Read(Graphic graphic) => graphic.Rect.LocalPosition;

        protected override void Show(Graphic graphic, PositionEffectData entry, Vector3 original, bool isOn) =>
            Tween.Tween.MoveLocalTo(
                graphic.Owner,
                graphic.Rect.LocalPosition,
                isOn ? original + entry._Offset : original,
                new TweenParam(entry._Time, entry._PositionEffect)
            );
    }

    [SceneRecord]
    public class ScaleEffect : EffectBase<Vector3, ScaleEffectData>
    {
        protected override Vector3 Read(Graphic graphic) => graphic.Rect.LocalScale;

        protected override void Show(Graphic graphic, ScaleEffectData entry, Vector3 original, bool isOn) =>
            Tween.Tween.ScaleTo(
                graphic.Owner,
                graphic.Rect.LocalScale,
                isOn ? original * entry._Scale : original,
                new TweenParam(entry._Time, entry._ScaleEffect)
            );
    }

    [SceneRecord]
    public class ColorEffect : EffectBase<Color, ColorEffectData>
    {
        protected override Color Read(Graphic graphic) => graphic.Color;

        protected override void Show(Graphic graphic, ColorEffectData entry, Color original, bool isOn) =>
            Tween.Tween.ColorTo(
                graphic.Owner,
                graphic.Color,
                isOn ? entry._Color : original,
                new TweenParam(entry._Time, entry._ColorEffect)
            );
    }

    [SceneRecord]
    public class SpriteEffect : EffectBase<Sprite?, SpriteEffectData>
    {
        protected override Sprite? Read(Graphic graphic) => (graphic as Image)?.Sprite;

        protected override void Show(Graphic graphic, SpriteEffectData entry, Sprite? original, bool isOn)
        {
            if (graphic is Image image)
                image.Sprite = isOn ? entry._Sprite : original;
        }
    }

    [SceneRecord]
    public class ParticleEffect
    {
        public ParticleEffectData[] _Particles = [];
    }

    [SceneRecord]
    public class ParticleEffectData
    {
        public Particles? _Particle;

        /// <summary>Start size of the particles; 0 keeps their own.</summary>
        public float _StartSize;
    }
}
