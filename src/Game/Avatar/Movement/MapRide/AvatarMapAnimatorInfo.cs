namespace AvatarMapData;

/// <summary>Animations of the child's avatar on a map.</summary>
[SceneRecord]
public class AvatarMapAnimatorInfo
{
    /// <summary>Replaces the avatar's own state machine.</summary>
    public StateMachine? m_RuntimeAnimatorController;
    public List<AnimInfo> m_AvatarAnimatorInfo = [];

    private Animator? mAvatarAnimator;
    private StateMachine? mAvatarOriginalAnimator;

    internal void Apply()
    {
        if (mAvatarAnimator != null || m_RuntimeAnimatorController == null || Own == null)
            return;
        mAvatarAnimator = Own;
        mAvatarOriginalAnimator = mAvatarAnimator.Machine;
        mAvatarAnimator.Machine = m_RuntimeAnimatorController;
    }

    internal void Reset()
    {
        if (mAvatarAnimator != null)
            mAvatarAnimator.Machine = mAvatarOriginalAnimator;
        mAvatarAnimator = null;
    }

    public void PlayAnimation(string inName, bool inPlay)
    {
        if (m_RuntimeAnimatorController != null && inName.Length > 0)
            AnimInfo.Apply(m_AvatarAnimatorInfo, inName, Own);
        else if (Own != null)
            Own.Set("fSpeed", inPlay ? 1f : 0f);
    }

    private static Animator? Own => AvAvatar.pObject == null ? null : AvAvatar.pObject.GetBelow<Animator>();
}
