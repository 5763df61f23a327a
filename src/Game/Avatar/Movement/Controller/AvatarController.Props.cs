namespace DEZidaz.Avatar;

/// <summary>Uses props, such as a flute with its tune and its animation, and shows small effects.</summary>
public partial class AvatarController
{
    public Template? _CoinsReceivedPrtTemplate;
    public Vector3 _CoinsReceivedPrtOffset = new(0, 1.5f, 0);

    private PropStates? mCurrentUsedProp;

    public bool UsingProp(string inName) => mCurrentUsedProp?._Name == inName;

    public void UseProp(string inName)
    {
        if (mProperties == null || string.IsNullOrEmpty(inName))
            return;
        StopUseProp();
        if (Array.Find(mProperties._PropStates, prop => prop._Name == inName) is { } found)
            UseProp(found);
    }

    public void UseProp(PropStates inProp)
    {
        StopUseProp();
        mCurrentUsedProp = inProp;
        foreach (var equipment in inProp._Objects)
        {
            if (equipment._Object == null)
                continue;
            if (
                Utilities.AttachObject(
                    Owner,
                    equipment._Object.Root,
                    equipment._Bone,
                    equipment._Offset,
                    equipment._Rotation
                ) is
                { } copy
            )
                Utilities.SetLayerRecursively(copy, Owner.Layer);
        }
        if (inProp._AnimState.Length > 0 && Owner.GetBelow<AvatarAnim>() is { } driver)
            driver.PlayCannedAnim(
                inProp._AnimState,
                inProp._QuitOnPlayerMove,
                inProp._QuitOnAnimEnd,
                inProp._FreezePlayer,
                null
            );
        if (inProp._SoundClip != null)
            SoundChannel.Play(inProp._SoundClip, Effects.Pool, true);
    }

    public void StopUseProp()
    {
        if (mCurrentUsedProp is not { } prop)
            return;
        mCurrentUsedProp = null;
        foreach (var equipment in prop._Objects)
            if (equipment._Object != null)
                Utilities.DetachObject(Owner, equipment._Object.Root.Name);
        if (prop._AnimState.Length > 0 && Owner.GetBelow<AvatarAnim>() is { } driver)
            driver.EndCannedAnim(false);
    }

    /// <summary>Told by the animation: a prop ends with its own.</summary>
    public void OnCannedAnimEnd(string inName)
    {
        if (mCurrentUsedProp?._AnimState == inName)
            StopUseProp();
    }

    public virtual SceneObject? PlayParticles(Template? inEffect, Vector3 inPosition) =>
        inEffect == null ? null : inEffect.Root.Copy(inPosition, Quaternion.Identity);

    public virtual void StopParticles(SceneObject inEffect)
    {
        foreach (var particles in inEffect.GetAllBelow<Particles>())
            particles.Stop();
        Destroy(inEffect);
    }

    public virtual void PlayParticleAtPos(Template? inEffect, Vector3 inPosition, Quaternion inRotation) { }

    public void OnCoinsReceived()
    {
        if (PlayParticles(_CoinsReceivedPrtTemplate, transform.Position + _CoinsReceivedPrtOffset) is not { } coins)
            return;
        coins.SetParent(Owner);
        coins.Active = true;
    }

    public void SetDEZStarsVisible(bool inVisible, int inPoints) { }
}
