namespace DEZidaz;

/// <summary>One look of a lesson's dot: what moves it, and what a click sets in motion.</summary>
public class DotInfo : Component
{
    private Animator m_Animator;
    private List<AnimatorInfoList> m_AnimatorList;
    private Renderer? m_BaseRimOutLine;

    public Animator pAnimator => m_Animator;
    public List<AnimatorInfoList> pAnimatorList => m_AnimatorList;

    /// <summary>Shows that the avatar is near.</summary>
    public Renderer? pBaseRimOutLine => m_BaseRimOutLine;
}
