namespace AvatarMapData;

/// <summary>
/// Equipment of the child's avatar for its way along a map: what it rides and carries, and which parts are hidden. Call
/// <see cref="GetAvatarSpline"/> first, then <see cref="Customize"/>; <see cref="Reset"/> undoes everything.
/// </summary>
[SceneRecord]
public class AvatarMapCustomization
{
    public List<PropData> m_AvatarProps = [];
    public AvatarParentData m_AvatarParentData = new();
    public List<DisablePartData> m_DisabledAvatarPart = [];
    public AvatarMapAnimatorInfo m_AvatarMapAnimatorInfo = new();

    /// <summary>Returns the path follower that moves the avatar: that of the ride, or else its own.</summary>
    public PathFollower? GetAvatarSpline() =>
        m_AvatarParentData.GetParentSpline()
        ?? (AvAvatar.pObject == null ? null : AvAvatar.pObject.Get<PathFollower>());

    public void Customize()
    {
        m_DisabledAvatarPart.ForEach(part => part.Show(false));
        m_AvatarProps.ForEach(prop => prop.Add());
        m_AvatarParentData.AttachRide();
        m_AvatarMapAnimatorInfo.Apply();
    }

    public void PlayAnimation(string inAvatarAnim, string inChildAnim, bool inPlay)
    {
        m_AvatarMapAnimatorInfo.PlayAnimation(inAvatarAnim, inPlay);
        m_AvatarParentData.PlayAnimation(inChildAnim);
    }

    public void Reset()
    {
        m_AvatarProps.ForEach(prop => prop.Remove());
        m_DisabledAvatarPart.ForEach(part => part.Show(true));
        m_AvatarParentData.RemoveRide();
        m_AvatarMapAnimatorInfo.Reset();
    }
}
