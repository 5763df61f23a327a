namespace DEZidaz.ParentCenter;

/// <summary>Widget for a game of a lesson, with the child's score.</summary>
public class UIActivityWidget : UIWidget
{
    public Text m_PercentageCompleted;

    public void SetPercentage(double percentage) => m_PercentageCompleted.Content = $"{(int)percentage}%";
}
