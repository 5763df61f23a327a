namespace DEZidaz;

/// <summary>A figure that does something when it is tapped, one thing after the other.</summary>
public class StorybookClickAnimHandler : Component
{
    private ZVAnimator? m_ZVAnimator;

    /// <summary>One of the animator's list.</summary>
    private string m_AnimName = "";

    private void OnClick()
    {
        if (
            m_ZVAnimator == null
            || m_ZVAnimator
                .GetAnimationInfo(m_AnimName)
                ?.pAnimatorInfo.m_ParamInfo.Exists(state => m_ZVAnimator.IsPlaying(state._Name)) == true
        )
            return;
        m_ZVAnimator.Play(m_AnimName, true);
    }
}
