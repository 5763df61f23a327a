/*
 * Copies the shadow template at the start, for the avatar if wanted and for the listed objects,
 * and remembers the copies so that they are destroyed together with this component.
 */
namespace DEZidaz;

/// <summary>Adds blob shadows to the avatar and to some objects of a map.</summary>
public class MapObjectrShadowController : Component
{
    /// <summary>Template with a projector and an <see cref="ActivateShadow"/>.</summary>
    private Template? m_BlobShadow;
    private bool m_AvatarShadow = true;
    private List<SceneObject> m_Objects;

    private readonly List<SceneObject> mShadows = [];

    protected override void Start()
    {
        base.Start();
        if (m_BlobShadow == null)
            return;
        if (m_AvatarShadow)
            AddShadow(AvAvatar.pObject);
        m_Objects.ForEach(AddShadow);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mShadows.ForEach(Destroy);
        mShadows.Clear();
    }

    /// <summary>
    /// Relies on the check in Start that there is a template; a null owner, such as a missing
    /// avatar, gets no shadow.
    /// </summary>
    private void AddShadow(SceneObject? owner)
    {
        if (owner == null)
            return;
        var shadow = m_BlobShadow!.Copy(owner);
        if (shadow.Get<ActivateShadow>() is { } activation)
            activation.pQualitySettingsBasedShadow = true;
        // Adds a layer to the mask, so that those which the template already ignores stay ignored.
        if (shadow.Get<Projector>() is { } projector)
            projector.Ignored |= LayerMask.Of("Default").Bits;
        mShadows.Add(shadow);
    }
}
