namespace DEZidaz;

/// <summary>Widget for a lesson that can be ticked.</summary>
public class UILessonWidget : UIToggleButton
{
    /// <summary>Visible if the lesson is an open assignment of the child.</summary>
    public UIWidget? m_Checkmark;

    /// <summary>Visible if the child has completed an earlier assignment of the lesson.</summary>
    public UIWidget? m_CompletionIcon;

    /// <summary>Visible if the lesson doesn't exist in the child's school year yet.</summary>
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
