namespace DEZidaz;

/// <summary>Appearance of a lesson's dot in one state: its animator, and the animations for clicks.</summary>
public class DotInfo : Component
{
    private Animator m_Animator;
    private List<AnimatorInfoList> m_AnimatorList;
    private Renderer? m_BaseRimOutLine;

    public Animator pAnimator => m_Animator;
    public List<AnimatorInfoList> pAnimatorList => m_AnimatorList;

    /// <summary>Outline for dots near the avatar.</summary>
    public Renderer? pBaseRimOutLine => m_BaseRimOutLine;
}
