/*
 * Keeps the number of marks in one row and maps it onto groups of five bars. The count stays
 * between 0 and the number of bars, and the marks fill the groups in order, so the count alone
 * tells which bars are visible.
 */
namespace ZVQMiniGames.TallyChart;

/// <summary>Row of the tally chart: the icon of what is counted, and a mark for each.</summary>
public class TallyChartMenuRow : UIWidget
{
    /// <summary>
    /// Must match the number of bars in each count widget, as it turns a mark's number into a group
    /// and a bar.
    /// </summary>
    private const int Group = 5;

    public RawImage m_QuestionIcon;
    public TallyChartCountWidget[] m_TallyCountWidgets;

    private int mCurrentCount;

    [NotInScene]
    public int pCurrentCount
    {
        get => mCurrentCount;
        set => mCurrentCount = Math.Clamp(value, 0, MaxBarCount);
    }

    [NotInScene]
    public TallyChartGame.QNAUnit? pQNAUnit { get; set; }

    public bool CurrentCountUpperLimitReached => mCurrentCount == MaxBarCount;
    public bool CurrentCountLowerLimitReached => mCurrentCount == 0;

    private int MaxBarCount => Group * m_TallyCountWidgets.Length;

    public void ShowBar(int groupIndex, int barIndex, bool status) =>
        m_TallyCountWidgets[groupIndex].ShowBar(barIndex, status);

    public void UpdateCurrentCount(bool increment)
    {
        if (increment ? CurrentCountUpperLimitReached : CurrentCountLowerLimitReached)
            return;
        // With 7 marks, adding shows mark 7 (group 1, bar 2), while removing hides mark 6 (group
        // 1, bar 1).
        var mark = increment ? mCurrentCount : mCurrentCount - 1;
        pCurrentCount += increment ? 1 : -1;
        ShowBar(mark / Group, mark % Group, increment);
    }

    public void InitializeRowDistractor()
    {
        for (var mark = 0; mark < MaxBarCount; mark++)
            m_TallyCountWidgets[mark / Group].ActivateBar(mark % Group, mark < mCurrentCount);
    }

    /// <summary>Random number of marks near the answer.</summary>
    public int GetAnswerDistractor(int answer)
    {
        var distance = Chance.Range(1, Math.Max(answer, 2));
        // For an answer of 4 and a distance of 3 this gives 1 or 7. Clamping can lead back to the
        // answer if that equals the limit.
        return Math.Clamp(answer + (Chance.Range(1, 20) % 2 == 1 ? -distance : distance), 1, MaxBarCount);
    }

    public void SetQuestionIcon(Texture? texture) => m_QuestionIcon.Texture = texture;
}
