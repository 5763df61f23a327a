namespace ZVQMiniGames.TallyChart;

/// <summary>Group of five tally marks: four strokes, and one across them.</summary>
public class TallyChartCountWidget : UIWidget
{
    private const string Shown = "Active";
    private const string Hidden = "Inactive";

    public ZVAnimator[] m_TallyBars;

    public int pMaxBarCount => m_TallyBars.Length;

    public void ShowBar(int barIndex, bool status)
    {
        m_TallyBars[barIndex].SetTrigger(status ? Hidden : Shown, true);
        m_TallyBars[barIndex].SetTrigger(status ? Shown : Hidden);
    }

    /// <summary>Shows a mark that is there from the beginning.</summary>
    public void ActivateBar(int barIndex, bool status)
    {
        if (status)
            m_TallyBars[barIndex].SetTrigger(Shown);
    }
}
