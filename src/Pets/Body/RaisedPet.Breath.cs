/*
 * Starts and stops the breath that follows a berry, hangs a ball before the nose, and picks the
 * clips, action and skill that go with a breath. The lists of clips and emitters come from the
 * kind the child has chosen, looked up anew at each use, while bones and skill levels are this
 * pet's own. Where no kind is found, lists count as empty and names come back as "", so callers
 * get no null.
 */
namespace DEZidaz.Pet;

/// <summary>After a berry it breathes out what its kind can: fire, or soap bubbles.</summary>
public partial class RaisedPet
{
    private const string Fire = "PfPrtFireWyrmling";
    private const string Smoke = "PfPrtSmokeWyrmling";

    [NotInScene]
    public SceneObject? _BreathAttackBall;

    // These follow the child's chosen kind, not the pet's own.
    private static RaisedPetTypeInfo? pChosenType =>
        RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(RaisedPetManager.pCurrentPetType);

    /// <summary>
    /// An emitter is sought by its name among the bones and copied below the nose only when it is
    /// switched on and missing. Later breaths find that copy and merely switch it.
    /// </summary>
    public void BreathAttack(bool inOn)
    {
        foreach (var particles in pChosenType?._PrtBreathAttack ?? [])
        {
            // Made with the first breath.
            if (inOn && FindBoneTransform(particles) == null)
                ResourceManager.LoadAssetFromResources<Template>(particles)?.Copy(FindBoneTransform(_Bone_Nose)?.Owner);
            SetEmitter(particles, inOn);
        }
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
        // The parent is set before the local position, so that the offset counts from the bone.
        // Without such a bone the ball keeps the parent it has, and the offset counts from there.
        if (FindBoneTransform(inBoneName) is { } bone)
            inBall.SetParent(bone.Owner);
        (inBall.Transform.LocalPosition, inBall.Transform.LocalRotation, inBall.Active) = (
            inOffset,
            Quaternion.Identity,
            true
        );
    }

    public virtual void SetBreathAttackBall(SceneObject? inBall)
    {
        SetBreathAttackBall(inBall, _Bone_Nose, new Vector3(0, 0, 1.5f));
        // Tunes the fire only when there is a ball and the effect is found; taking the ball away
        // leaves these values as they are.
        if (inBall != null && FindEffect(Fire) is { } effect)
            (effect.Lifetime, effect.Most, effect.Speed) = (new Vector2(.3f, 2), 300, new Vector2(19, 19));
    }

    /// <summary>The better it can, the later the clip in its kind's list.</summary>
    public string GetBreathAttackAnimName()
    {
        // Levels 0, 1 and 2 pick the clip of the same index, and whatever else picks index 3:
        // level 7 gives the fourth clip. A list with only three clips then gives "".
        var level = GetSkillLevel(GetBreathAttackSkill());
        return pChosenType?._AniBreathAttack.ElementAtOrDefault(level is 0 or 1 or 2 ? (int)level : 3) ?? "";
    }

    public virtual PetActions GetBreathAttackAction() => PetActions.BREATHACTION;

    public virtual string GetBreathAttackSkill() => GetSkillInfo(PetSkills.BREATH);

    public int GetBreathAttackSkillLevel() => (int)GetSkillLevel(GetBreathAttackSkill());

    public virtual void SetBreathAttackParticleColor(Color inColor)
    {
        SetParticleColor(Fire, inColor, 3);
        SetParticleColor(Smoke, inColor, 3);
    }

    public string GetTargetAttackPrtName() => pChosenType?._PrtTargetAttack ?? "";

    /// <summary>
    /// Draws among the first two clips at most; a list with one clip limits the draw to that one,
    /// and further clips are not used.
    /// </summary>
    private static string GetEatBerryAnimName() =>
        pChosenType?._AniEatBerry is { Length: > 0 } clips ? clips[Chance.Range(0, Math.Min(2, clips.Length))] : "";
}
