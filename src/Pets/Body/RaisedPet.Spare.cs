namespace DEZidaz.Pet;

/// <summary>What nothing in the game asks of a child's pet at present.</summary>
public partial class RaisedPet
{
    private const string Fire = "PfPrtFireWyrmling";
    private const string Smoke = "PfPrtSmokeWyrmling";

    /// <summary>Before its nose.</summary>
    private static readonly Vector3 BallPlace = new(0, 0, 1.5f);

    private static readonly string[] BathBones =
    [
        "LWing04",
        "RWing04",
        "FaceL",
        "FaceR",
        "HeadJ",
        "LElb",
        "RElb",
        "LAnkl",
        "RAnkl",
        "Chst",
        "Hip",
        "Tail02",
        "Tail03",
        "Tail04",
        "Tail05",
    ];

    public string _MountAnimationBundleType = "Flight";
    public string _PetCareAnimationBundleType = "PlayCare";

    [NotInScene]
    public SceneObject? _BreathAttackBall;

    public float pSkillLevel => mSkillLevel;

    public bool pMountAnimationDownloaded { get; private set; }

    public bool pPetCareAnimationsLoaded { get; private set; }

    /// <summary>A handler hears each jump once, however often it was added.</summary>
    public static void AddJumpEvent(RaisedPet? inPet, PetJump inHandler)
    {
        if (inPet == null)
            return;
        inPet.OnPetJump -= inHandler;
        inPet.OnPetJump += inHandler;
    }

    public static string GetTaskSkillName(PetActions inAction) => PetGrowth.GetTaskSkill(inAction)?.ToString() ?? "";

    public void SyncMeterDisplay(RaisedPetMeterType inType)
    {
        foreach (var meter in mMeterInstances)
            if (meter.mMeterTypeInfo._Type == inType)
                SyncMeterDisplay(meter);
    }

    public void DoDrop(Transform inObject)
    {
        inObject.Owner.SetParent(null);
        if (inObject.Get<Body>() is { } body)
            body.IsKinematic = false;
    }

    public virtual string[] GetBathBoneArray() => [.. BathBones];

    /// <summary>Fetches its clips for flights.</summary>
    public void LoadAvatarMountAnimation()
    {
        if (pMountAnimationDownloaded)
            return;
        if (
            pTypeInfo?._AnimationBundleData is { Length: > 0 } sets
            && _MountAnimationBundleType.Length > 0
            && pAnimator is { } animator
        )
            animator.LoadAnimatorController(_MountAnimationBundleType, sets, () => pMountAnimationDownloaded = true);
        else
            pMountAnimationDownloaded = true;
    }

    /// <summary>Fetches its clips for being cared for.</summary>
    public void LoadPetCareAnimation()
    {
        if (pPetCareAnimationsLoaded)
            return;
        if (pTypeInfo?._AnimationBundleData is { Length: > 0 } sets && pAnimator is { } animator)
            animator.LoadAnimatorController(_PetCareAnimationBundleType, sets, OnPetCareAnimationLoaded);
        else
            ZVDebug.LogError("Unable to load pet animation bundle");
    }

    /// <summary>Nothing takes the ball away.</summary>
    public virtual void SetBreathAttackBall(SceneObject? inBall, string inBoneName, Vector3 inOffset)
    {
        if (inBall == null)
        {
            if (_BreathAttackBall == null)
                return;
            _BreathAttackBall.Active = false;
            _BreathAttackBall.SetParent(null);
            _BreathAttackBall = null;
            return;
        }
        _BreathAttackBall = inBall;
        if (FindBoneTransform(inBoneName) is { } bone)
            inBall.SetParent(bone.Owner);
        inBall.Transform.LocalPosition = inOffset;
        inBall.Transform.LocalRotation = Quaternion.Identity;
        inBall.Active = true;
    }

    public virtual void SetBreathAttackBall(SceneObject? inBall)
    {
        SetBreathAttackBall(inBall, _Bone_Nose, BallPlace);
        if (inBall == null || FindEffect(Fire) is not { } effect)
            return;
        effect.Lifetime = new Vector2(.3f, 2);
        effect.Most = 300;
        effect.Speed = new Vector2(19, 19);
    }

    public int GetBreathAttackSkillLevel() => (int)GetSkillLevel(GetBreathAttackSkill());

    public virtual void SetBreathAttackParticleColor(Color inColor)
    {
        SetParticleColor(Fire, inColor, 3);
        SetParticleColor(Smoke, inColor, 3);
    }

    public string GetTargetAttackPrtName() => pChosenType?._PrtTargetAttack ?? "";

    // No bar shows the age, and nothing comes of a task.
    public void UpdateAgeMeter() { }

    public void CheckForTaskCompletion(PetActions inAction) { }

    private void OnPetCareAnimationLoaded()
    {
        pPetCareAnimationsLoaded = true;
        ZVDebug.Log("Successfully loaded pet animation bundle");
    }
}
