namespace DEZidaz.ParentCenter;

/// <summary>A game of a lesson.</summary>
public class UIActivityWidget : UIWidget
{
    public Text m_PercentageCompleted;

    public void SetPercentage(double percentage) => m_PercentageCompleted.Content = $"{(int)percentage}%";
}
