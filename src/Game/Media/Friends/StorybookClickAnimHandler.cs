namespace DEZidaz;

/// <summary>Plays an animation when a character is tapped, unless it is still playing.</summary>
public class StorybookClickAnimHandler : Component
{
    private ZVAnimator? m_ZVAnimator;

    /// <summary>Name of an entry in the animator's list.</summary>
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
