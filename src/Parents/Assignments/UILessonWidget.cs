namespace DEZidaz;

/// <summary>A lesson to tick.</summary>
public class UILessonWidget : UIToggleButton
{
    /// <summary>The child has it already and is still at it.</summary>
    public UIWidget? m_Checkmark;

    /// <summary>The child was given it before and has done it.</summary>
    public UIWidget? m_CompletionIcon;

    /// <summary>It can't be played in this child's school year yet.</summary>
    public UIWidget? m_ComingSoon;

    public void SetCheckmarkVisibility(bool visible) => Show(m_Checkmark, visible);

    public void SetCompletionIconVisibility(bool visible) => Show(m_CompletionIcon, visible);

    public void SetComingSoonBannerVisibility(bool visible) => Show(m_ComingSoon, visible);

    private static void Show(UIWidget? part, bool visible)
    {
        if (part == null)
            return;
        part.Owner.Active = visible;
        part.pVisible = visible;
    }
}
