namespace DEZidaz;

/// <summary>Button for a lesson that a parent has assigned. It can be ticked only until the child has begun the lesson.</summary>
public class UIAssignmentButton : UIToggleButton
{
    public Color m_NotYetStartedColor;
    public Color m_InprogressColor;
    public Color m_CompletedColor;

    /// <summary>Check box, visible while the lesson can be ticked.</summary>
    public SceneObject? m_TickBox;

    /// <summary>State of the lesson in words, in addition to the color.</summary>
    public Text? m_StateText;
    public LocaleString m_NotYetStartedText = new("Not started");
    public LocaleString m_InprogressText = new("Started");
    public LocaleString m_CompletedText = new("Done");

    public void SetColor(bool isInprogress, bool isCompleted)
    {
        var (color, text) =
            isCompleted ? (m_CompletedColor, m_CompletedText)
            : isInprogress ? (m_InprogressColor, m_InprogressText)
            : (m_NotYetStartedColor, m_NotYetStartedText);
        pColor = color;
        if (m_StateText != null)
            m_StateText.Content = text.GetLocalizedString();
        pState = isCompleted || isInprogress ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
        if (m_TickBox != null)
            m_TickBox.Active = pState == WidgetState.INTERACTIVE;
    }
}
