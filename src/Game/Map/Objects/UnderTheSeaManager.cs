namespace DEZidaz;

/// <summary>Plays particles where the path leads under water: one effect on the way in, another on the way out.</summary>
public class UnderTheSeaManager : Component
{
    private Particles? m_EntryParticle;
    private Particles? m_ExitParticle;

    private PathFollower? mAvatarSpline;

    protected override void Start()
    {
        base.Start();
        if (AvAvatar.pObject != null)
            mAvatarSpline = AvAvatar.pObject.Get<PathFollower>();
    }

    /// <summary>Called by the trigger of this zone when the avatar enters it.</summary>
    private void TriggerEntered()
    {
        if (mAvatarSpline == null)
            return;
        var particles = mAvatarSpline.IsReversed ? m_ExitParticle : m_EntryParticle;
        if (particles != null)
            particles.Play();
    }
}
