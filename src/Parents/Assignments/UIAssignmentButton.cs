namespace DEZidaz;

/// <summary>A lesson that a child was given. Only what it hasn't begun can be ticked.</summary>
public class UIAssignmentButton : UIToggleButton
{
    public Color m_NotYetStartedColor;
    public Color m_InprogressColor;
    public Color m_CompletedColor;

    /// <summary>Shows that a lesson can be ticked.</summary>
    public SceneObject? m_TickBox;

    /// <summary>Says the same in words.</summary>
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
