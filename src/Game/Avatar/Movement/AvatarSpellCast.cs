namespace DEZidaz.Avatar;

/// <summary>
/// Lets an avatar cast spells with a gauntlet, and turns it into other shapes. Called by controls and clips of a scene; the gauntlet is
/// loaded for the first spell.
/// </summary>
[Needs(typeof(AvatarController))]
public class AvatarSpellCast : Component
{
    private const string Elbow = "R_Elb_J";

    /// <summary>Seconds for which a temporary shape lasts.</summary>
    public float _MorphDuration = 10;

    /// <summary>Seconds until the avatar returns to its idle pose.</summary>
    public float _SpellCastTime = 1.5f;
    public float _ParticleEffectTime = 2;

    /// <summary>Address of the gauntlet: folder, archive and template.</summary>
    public string _GauntletBundleName = "RS_DATA/DNAGauntlet/PfGauntletDNA";
    public string _Anim_Shoot = "CadetDNAShoot";
    public string _Anim_Shoot_Run = "CadetDNAShootRun";
    public Vector3 _GauntletPositionOffset;
    public Template? _ParticleEffect;

    /// <summary>Offset of the particles from the gauntlet.</summary>
    public Vector3 _ParticleOffset;

    private AvatarController mAvatarController = null!;
    private SceneObject? mMorphAvatar;
    private SceneObject? mPreviousFZCollectObject;
    private SceneObject? mGauntlet;
    private SceneObject? mParticleEffect;
    private float mMorphTimer;
    private bool mIsSpellCastPending;
    private bool mDetachGauntlet;

    protected override void OnCreate()
    {
        base.OnCreate();
        mAvatarController = Get<AvatarController>()!;
    }

    protected override void Update()
    {
        if (mMorphTimer <= 0)
            return;
        // The other shape has no arms, so whatever the avatar carries is hidden.
        if (mAvatarController.pCarriedObject is var carried && carried != mPreviousFZCollectObject)
        {
            mPreviousFZCollectObject = carried;
            if (carried != null)
                carried.Active = false;
        }
        if ((mMorphTimer -= Clock.Delta) > 0)
            return;
        UnMorph();
        ResetCarryObject();
    }

    public void PlaySpellCastAnim()
    {
        if (mGauntlet == null)
        {
            mIsSpellCastPending = true;
            AttachGauntlet();
            return;
        }
        var names = mAvatarController.pCurrentStateData?._StateAnims ?? new AvatarStateAnims();
        var current = mAvatarController.pCurrentAnim;
        if (mAvatarController._MainRoot != null && mAvatarController._MainRoot.LocalEuler.Y != 0)
        {
            mAvatarController.pCurrentAnim = names._Idle;
            AvAvatar.PlayAnimInstant(Owner, names._Idle);
            mAvatarController.pState = AvatarState.IDLE;
        }
        if (mAvatarController.pCurrentStateData is { } data)
            mAvatarController.pFidgetTime = data._FidgetTimeMax;
        var isRunning =
            current.Length > 0 && (current == names._Run || current == names._RunLeft || current == names._RunRight);
        AvAvatar.PlayAnim(Owner, isRunning ? _Anim_Shoot_Run : _Anim_Shoot, WrapMode.Once);
        StartRoutine(StartParticleAfterEndOfFrame());
        CallLater(nameof(ResetSpellCastAnim), _SpellCastTime);
        CallLater(nameof(DestroyParticleEffects), _ParticleEffectTime);
    }

    public void AttachGauntlet()
    {
        if (_GauntletBundleName.Split('/') is [var folder, var archive, _])
            ResourceManager.Load($"{folder}/{archive}", Loaded<Archive>.Then(this, OnGauntletBundleReady));
    }

    /// <summary>Called when the archive is loaded. If the gauntlet isn't in it, the pending spell is canceled.</summary>
    public void OnGauntletBundleReady(Archive? archive)
    {
        if (archive == null)
            return;
        var wasPending = mIsSpellCastPending;
        mIsSpellCastPending = false;
        if (ResourceManager.LoadAssetFromBundle(_GauntletBundleName, typeof(Template)) is not Template template)
            return;
        DetatchGauntlets(mDetachGauntlet);
        Destroy(mGauntlet);
        mGauntlet = template.Copy(Utilities.FindChildTransform(Owner, Elbow) is { } elbow ? elbow.Owner : Owner);
        mGauntlet.Transform.LocalPosition = _GauntletPositionOffset;
        mGauntlet.Transform.LocalRotation = Quaternion.Identity;
        if (wasPending)
            PlaySpellCastAnim();
    }

    public void DetatchGauntlets(bool inCanDetatch)
    {
        if (!inCanDetatch)
            return;
        mDetachGauntlet = false;
        Destroy(mGauntlet);
        mGauntlet = null;
    }

    /// <summary>Takes off the gauntlet at the end of the spell.</summary>
    public void DetatchGauntletLater() => mDetachGauntlet = true;

    public void ResetSpellCastAnim()
    {
        DetatchGauntlets(mDetachGauntlet);
        StandIdle();
    }

    public void DestroyParticleEffects() => Destroy(mParticleEffect);

    public void AttachDefaultGauntlet() { }

    public void DisableSpellCastBtn(bool inDisable) { }

    /// <summary>Turns the avatar into another shape until <see cref="UnMorph"/>.</summary>
    public void Morph(Template? inMorphObject)
    {
        if (inMorphObject == null)
            return;
        UnMorph();
        mMorphAvatar = inMorphObject.Copy(Owner);
        mMorphAvatar.Transform.LocalPosition = default;
        mMorphAvatar.Transform.LocalRotation = Quaternion.Identity;
        SetActualAvatarVisible(false);
    }

    /// <summary>Turns the avatar into another shape for some seconds.</summary>
    public void MorphForAWhile(Template? inMorphObject)
    {
        Morph(inMorphObject);
        if (mMorphAvatar != null)
            mMorphTimer = _MorphDuration;
    }

    public void Morph(int inSpellItemID) { }

    public void UnMorph()
    {
        mMorphTimer = 0;
        SetActualAvatarVisible(true);
        if (mMorphAvatar == null)
            return;
        Destroy(mMorphAvatar);
        mMorphAvatar = null;
        StandIdle();
    }

    /// <summary>
    /// Shows or hides the avatar's own renderers; those of the other shape are below the same object, but stay as they are.
    /// </summary>
    public void SetActualAvatarVisible(bool inIsVisible)
    {
        foreach (var part in Owner.GetAllBelow<Renderer>())
            if (mMorphAvatar == null || !part.Owner.IsBelow(mMorphAvatar))
                part.Enabled = inIsVisible;
    }

    public void SpellMorphItemDataEventHandler(int inItemID, ItemData? inItem, object? inUserData)
    {
        if (inItem?.AssetName?.Split('/') is [var folder, var archive, var asset])
            ResourceManager.LoadAssetFromBundle(
                $"{folder}/{archive}",
                asset,
                Loaded<Template>.Then(this, OnSpellMorphLoaded),
                typeof(Template)
            );
    }

    public void OnSpellMorphLoaded(Template? template)
    {
        if (template == null)
            Log.Error("Error !!! Morph item not available");
        else
            Morph(template);
    }

    public void ResetCarryObject()
    {
        mPreviousFZCollectObject = null;
        var carried = mAvatarController.pCarriedObject;
        if (carried == null)
            return;
        carried.Active = true;
        mAvatarController.Collect(carried);
    }

    private void StandIdle()
    {
        var idle = mAvatarController.pCurrentStateData?._StateAnims._Idle ?? "";
        mAvatarController.pCurrentAnim = idle;
        AvAvatar.PlayAnim(Owner, idle, WrapMode.Loop);
    }

    private System.Collections.IEnumerator StartParticleAfterEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        if (_ParticleEffect == null || mGauntlet == null)
            yield break;
        Destroy(mParticleEffect);
        mParticleEffect = _ParticleEffect.Root.Copy(
            mGauntlet.Transform.ToWorld(_ParticleOffset),
            Maths.Look(Transform.Up, -Transform.Forward)
        );
    }
}
