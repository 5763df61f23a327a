namespace DEZidaz;

/// <summary>Where the path dives and comes up again: bubbles on the way in, others on the way out.</summary>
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

    /// <summary>The zone's trigger tells that the avatar has come.</summary>
    private void TriggerEntered()
    {
        if (mAvatarSpline == null)
            return;
        var particles = mAvatarSpline.IsReversed ? m_ExitParticle : m_EntryParticle;
        if (particles != null)
            particles.Play();
    }
}
