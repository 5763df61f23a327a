namespace DEZidaz.Pet;

/// <summary>Public members without a caller at present, some of them without effect.</summary>
public partial class Character
{
    public bool mLookAt => pGaze.IsOn;
    public Transform? mLookAtObj => pGaze.Thing;
    public Vector3 mLookAtPos => pGaze.Point;
    public Vector3 mLookAtOffset => pGaze.Offset;
    public bool mDoTween => pGaze.IsSlow;
    public bool mTweenOutDone => pGaze.IsBack;
    public Vector3 mTweenOutAt => pGaze.Latest;
    public bool mResetHeadBone => pGaze.Resets;
    public Character_FlyStage mFlyStage => pFlight.Stage;

    public void SetName(string inName) => _Name = inName;

    public string GetName() => _Name;

    public void SetHover(bool inOn) => _Hover = inOn;

    public string GetCurrentAnimation() => mLastAnimName;

    public void SetBoneScaleFullPath(string inPath, Vector3 inScale) =>
        SetScale(Owner.FindChild(inPath) is { } bone ? bone.Transform : null, inPath, inScale);

    /// <summary>inMaxIdx has no effect.</summary>
    public void SetParticleColor(string inName, Color inColor, int inMaxIdx)
    {
        if (FindEffect(inName) is not { } effect)
            return;
        effect.StartColor = inColor;
        effect.Tints = [];
    }

    public void DisableAllEmitters() => Owner.GetAllBelow<Particles>().ForEach(particles => particles.Stop());

    public virtual void ChangeTexture(Texture? inTexture) { }

    public virtual void SetupAnimLayers() { }

    /// <summary>Does nothing: clips end by themselves.</summary>
    public void StopAnimAtLoopEnd(string inName) { }

    /// <summary>The particle system's own copy of its effect, which can be modified.</summary>
    internal ParticleEffect? FindEffect(string inName) =>
        FindBoneTransform(inName) is { } bone && bone.Get<Particles>() is { } particles
            ? particles.OwnEffect.OrNull()
            : null;
}
