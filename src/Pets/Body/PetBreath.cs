namespace DEZidaz.Pet;

/// <summary>
/// Breath effect after a berry, such as fire or soap bubbles. It depends on the child's currently selected kind of pet,
/// not on the pet's own kind.
/// </summary>
internal sealed class PetBreath(RaisedPet pet)
{
    private const string Fire = "PfPrtFireWyrmling";
    private const string Smoke = "PfPrtSmokeWyrmling";

    /// <summary>Index of the clip for the highest skill levels.</summary>
    private const int Best = 3;

    /// <summary>Offset from the nose.</summary>
    private static readonly Vector3 BallPlace = new(0, 0, 1.5f);

    /// <summary>The ball that the pet holds in front of its nose.</summary>
    public SceneObject? Ball { get; private set; }

    public static string TargetEffect => Kind?._PrtTargetAttack ?? "";

    private static RaisedPetTypeInfo? Kind => RaisedPetManager.pCurrentKind;

    public static string ChooseBerryClip() =>
        Kind?._AniEatBerry is { Length: > 0 } clips ? clips[Chance.Range(0, Math.Min(2, clips.Length))] : "";

    /// <summary>Picks the clip by skill level: the list of each kind is sorted from beginner to expert.</summary>
    public string FindClip()
    {
        var level = pet.GetSkillLevel(pet.GetBreathAttackSkill());
        return Kind?._AniBreathAttack.ElementAtOrDefault(level is 0 or 1 or 2 ? (int)level : Best) ?? "";
    }

    public void Blow(bool on)
    {
        foreach (var particles in Kind?._PrtBreathAttack ?? [])
        {
            // Created on first use.
            if (on && pet.FindBoneTransform(particles) == null)
                ResourceManager
                    .LoadAssetFromResources<Template>(particles)
                    ?.Copy(pet.FindBoneTransform(pet._Bone_Nose)?.Owner);
            pet.SetEmitter(particles, on);
        }
    }

    /// <summary>Attaches a ball to a bone; null removes it.</summary>
    public void Hold(SceneObject? ball, string bone, Vector3 offset)
    {
        if (ball == null)
        {
            if (Ball == null)
                return;
            Ball.Active = false;
            Ball.SetParent(null);
            Ball = null;
            return;
        }
        Ball = ball;
        if (pet.FindBoneTransform(bone) is { } holder)
            ball.SetParent(holder.Owner);
        ball.Transform.LocalPosition = offset;
        ball.Transform.LocalRotation = Quaternion.Identity;
        ball.Active = true;
    }

    public void Hold(SceneObject? ball)
    {
        pet.SetBreathAttackBall(ball, pet._Bone_Nose, BallPlace);
        if (ball == null || pet.FindEffect(Fire) is not { } effect)
            return;
        effect.Lifetime = new Vector2(.3f, 2);
        effect.Most = 300;
        effect.Speed = new Vector2(19, 19);
    }

    public void Tint(Color color)
    {
        pet.SetParticleColor(Fire, color, 3);
        pet.SetParticleColor(Smoke, color, 3);
    }
}
