/*
 * Finds parts of the character by name or path and changes what it finds: a prop is hung on a
 * bone, a bone is scaled, or its particles are started, stopped or recoloured. Both scale methods
 * end in SetScale, which logs a missing bone, whereas the particle methods silently do nothing
 * without one.
 */
namespace DEZidaz.Pet;

/// <summary>What hangs on its bones: things, sizes and particles.</summary>
public partial class Character
{
    public Transform? FindBoneTransform(string inName) => Utilities.FindChildTransform(Owner, inName);

    public void AttachObject(Transform inBone, SceneObject inObject, Vector3 inOffset, float inScale)
    {
        // The parent comes first, because the local values set next are relative to it: inOffset
        // is measured in the bone's space and so grows with the bone's scale.
        inObject.SetParent(inBone.Owner);
        inObject.Transform.LocalScale = new Vector3(inScale);
        (inObject.Transform.LocalPosition, inObject.Transform.LocalRotation) = (inOffset, Quaternion.Identity);
    }

    public void SetBoneScaleFullPath(string inPath, Vector3 inScale) =>
        SetScale(Owner.FindChild(inPath) is { } bone ? bone.Transform : null, inPath, inScale);

    public void SetBoneScale0(string inName, Vector3 inScale) => SetScale(FindBoneTransform(inName), inName, inScale);

    public void SetEmitter(string inName, bool inOn)
    {
        if (FindBoneTransform(inName) is not { } bone || bone.Get<Particles>() is not { } particles)
            return;
        if (inOn)
            particles.Play();
        else
            particles.Stop();
    }

    /// <summary>The index has no effect.</summary>
    public void SetParticleColor(string inName, Color inColor, int inMaxIdx)
    {
        if (FindEffect(inName) is { } effect)
            (effect.StartColor, effect.Tints) = (inColor, []);
    }

    public void DisableAllEmitters() => Owner.GetAllBelow<Particles>().ForEach(particles => particles.Stop());

    public virtual void ChangeTexture(Texture? inTexture) { }

    /// <summary>The particles' own effect, which can be changed.</summary>
    protected ParticleEffect? FindEffect(string inName) =>
        FindBoneTransform(inName) is { } bone && bone.Get<Particles>() is { } particles
            ? particles.OwnEffect.OrNull()
            : null;

    private void SetScale(Transform? bone, string name, Vector3 scale)
    {
        // The scale replaces the old one instead of multiplying it, so repeated calls don't add
        // up.
        if (bone == null)
            Log.Error($"{Name} Bone not found {name}");
        else
            bone.LocalScale = scale;
    }
}
