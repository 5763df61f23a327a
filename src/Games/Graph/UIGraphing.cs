namespace ZVQMiniGames.TallyChart.Graphing;

using System.Globalization;
using DEZidaz.Tween;

/// <summary>Screen of the bar chart: columns of crates on the quay, one for each kind of thing.</summary>
public class UIGraphing : UITallyChart
{
    private const float ShakeTime = .5f;
    private const float ShakeAmount = 8;

    /// <summary>Colors of the bars, from left to right.</summary>
    public Color[] m_GraphBarColors;
    public UIMenu m_YAxisMenu;

    private UIGraphBarWidget? Current => Bar(m_TallyChart.pCurrentQuestionCount);

    public override void DoQuestionSetup(List<QuestionUnit> questions)
    {
        if (m_TallyChart.pCurrentMode == GameMode.Tally)
        {
            m_UIMenu.ClearChildren();
            for (var i = 0; i < questions.Count; i++)
            {
                var bar = (UIGraphBarWidget)m_UIMenu.AddWidget($"{i + 1}");
                bar.DoSetup(
                    m_TallyChart.pMaxAllowedCount,
                    m_TallyChart.pMultiplier,
                    true,
                    questions[i],
                    m_GraphBarColors[i % m_GraphBarColors.Length]
                );
                bar.SetProgressBarState(WidgetState.NOT_INTERACTIVE);
            }
            CreateYAxis(m_TallyChart.pMaxAllowedCount, m_TallyChart.pMultiplier);
        }
        else if (m_TallyChart.pCurrentMode == GameMode.QA)
        {
            for (var i = 0; i < m_UIMenu.pChildWidgets.Count; i++)
            {
                if (i < questions.Count)
                    Bar(i)!.SetData(questions[i]);
                Bar(i)!.ShowHighlightWidget(false);
                Bar(i)!.SetProgressBarState(WidgetState.INTERACTIVE);
            }
        }
        base.DoQuestionSetup(questions);
    }

    public void CreateYAxis(int maxValue, int multiplier)
    {
        m_YAxisMenu.ClearChildren();
        // The highest value is at the top, so it comes first.
        for (var i = maxValue / multiplier; i > 0; i--)
            m_YAxisMenu.AddWidget($"Axis{i}").pText = $"{i * multiplier}";
    }

    public override void HighlightCurrentQuestionWidget()
    {
        for (var i = 0; i < m_UIMenu.pChildWidgets.Count; i++)
            Bar(i)!.ShowHighlightWidget(i == m_TallyChart.pCurrentQuestionCount);
    }

    public override void HideSelectionEffect()
    {
        base.HideSelectionEffect();
        foreach (var bar in m_UIMenu.pChildWidgets.OfType<UIGraphBarWidget>())
            bar.ShowHighlightWidget(false);
    }

    /// <summary>Shows whether the bar that was chosen or built is right: it lights up, or its picture shakes.</summary>
    public void ShowChosen(bool isRight)
    {
        var chosen =
            m_TallyChart.pCurrentMode == GameMode.Tally
                ? m_TallyChart.pCurrentQuestionCount
                : m_TallyChart.pAnswerToSubmit - 1;
        if (Bar(chosen) is not { } bar)
            return;
        if (isRight)
            bar.ShowHighlightWidget(true);
        else
            Tween.Shake2D(bar.m_RawImage!.Owner, ShakeTime, ShakeAmount, null);
    }

    /// <summary>Marks a bar that was tapped in the right order, and returns its height.</summary>
    public int Mark(int number)
    {
        var bar = Bar(number - 1)!;
        bar.ShowHighlightWidget(true);
        bar.pState = WidgetState.NOT_INTERACTIVE;
        return bar.pCurrentFilledGridCount;
    }

    /// <summary>Called when a finger touches a bar or is dragged over it. Sets the height of the bar if it is the current one.</summary>
    public void OnFingerRedoDeGraphColumn(UIGraphBarWidget bar, int columnIndex, int answerToSubmit)
    {
        if (
            columnIndex == m_TallyChart.pCurrentQuestionCount
            && m_TallyChart.pCurrentMode == GameMode.Tally
            && m_BtnSubmit.pInteractableInHierarchy
        )
            SetTallyCount(answerToSubmit);
    }

    protected override void SetTallyCount(int value)
    {
        base.SetTallyCount(value);
        if (Current is var bar && bar != null)
            bar.pCurrentFilledGridCount = value;
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        if (m_TallyChart.pCurrentMode == GameMode.Tally || widget == null || fromUI != m_UIMenu)
            return;
        var bar = widget as UIGraphBarWidget ?? widget.pParentWidget as UIGraphBarWidget;
        if (bar != null && int.TryParse(bar.Name, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
            m_TallyChart.pAnswerToSubmit = number;
        base.OnSelected(widget, fromUI);
    }

    private UIGraphBarWidget? Bar(int index) => m_UIMenu.GetWidgetAt(index) as UIGraphBarWidget;
}
