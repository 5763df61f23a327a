namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>How a widget looks and sounds in one state: where its graphics go, how large and in which colour, and what plays.</summary>
[SceneRecord]
public class UIEffects
{
    public Sound _Clip = new();
    public PositionEffect _PositionEffect = new();
    public ScaleEffect _ScaleEffect = new();
    public ColorEffect _ColorEffect = new();
    public SpriteEffect _SpriteEffect = new();
    public ParticleEffect _ParticleEffect = new();

    /// <summary>Seconds until the set ends by itself; 0 or less without limit.</summary>
    public float _MaxDuration = -1;

    private SoundChannel? mChannel;

    public bool pIsOn { get; set; }

    public void PlaySound(bool on)
    {
        if (on)
        {
            if (_Clip._AudioClip != null && _Clip._Settings._Pool.Length > 0) mChannel = _Clip.Play();
            return;
        }
        // The channel may have been given another clip since.
        if (mChannel != null && SoundChannel.ClipCompare(mChannel.pClip, _Clip._AudioClip)) mChannel.Stop();
        mChannel = null;
    }

    public void PlayParticle(bool isPlay)
    {
        foreach (var entry in _ParticleEffect._Particles)
        {
            if (entry._Particle == null) continue;
            if (isPlay && entry._StartSize != 0) entry._Particle.StartSize = entry._StartSize;
            if (isPlay) entry._Particle.Play();
            else entry._Particle.Stop();
        }
    }

    /// <summary>What one set does to one graphic.</summary>
    [SceneRecord]
    public class EffectData
    {
        public Graphic? _Widget;
        public float _Time = .1f;
    }

    [SceneRecord]
    public class PositionEffectData : EffectData
    {
        /// <summary>The local place itself.</summary>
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

    /// <summary>One kind of effect, for any number of graphics.</summary>
    public abstract class EffectBase<T> where T : EffectData
    {
        public bool _UseEffect;
        public T[] _ApplyTo = [];

        /// <summary>Null when the kind is off or leaves the graphic alone.</summary>
        internal T? Find(Graphic graphic) => _UseEffect ? Array.Find(_ApplyTo, entry => ReferenceEquals(entry._Widget, graphic)) : null;
    }

    [SceneRecord]
    public class PositionEffect : EffectBase<PositionEffectData>;

    [SceneRecord]
    public class ScaleEffect : EffectBase<ScaleEffectData>;

    [SceneRecord]
    public class ColorEffect : EffectBase<ColorEffectData>;

    [SceneRecord]
    public class SpriteEffect : EffectBase<SpriteEffectData>;

    [SceneRecord]
    public class ParticleEffect
    {
        public ParticleEffectData[] _Particles = [];
    }

    [SceneRecord]
    public class ParticleEffectData
    {
        public Particles? _Particle;

        /// <summary>0 keeps the particles' own.</summary>
        public float _StartSize;
    }
}
