namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Widget for a bar of crates, with its value above and a picture of what was counted.</summary>
public class UIGraphBarWidget : UIWidget, IBeginDrag, IDrag, IEndDrag
{
    public Text? m_Counter;
    public RawImage? m_RawImage;
    public UIProgressBar m_ProgressBar;
    public UIWidget? m_HighlightWidget;

    /// <summary>Speed at which the bar grows and shrinks, in whole bars per second.</summary>
    public float m_FillSpeed = 1;

    /// <summary>Cells of the bar, from top to bottom.</summary>
    public UIMenu m_GridMenu;

    private int mMaxGridCount = 1;
    private int mMultiplier = 1;
    private int mCurrentCount;

    /// <summary>Value that a finger has last given to the bar.</summary>
    private int mDrawnCount;
    private UIGraphing? mUIGraphing;

    [NotInScene]
    public int pCurrentFilledGridCount
    {
        get => mCurrentCount;
        set
        {
            mCurrentCount = value;
            if (m_Counter == null)
                return;
            if (value != 0)
            {
                var cells = (value + mMultiplier - 1) / mMultiplier;
                if (m_GridMenu.GetWidgetAt(m_GridMenu.pChildWidgets.Count - cells)?.FindWidget("Marker") is { } marker)
                    m_Counter.Rect.Position = marker.pPosition;
                m_Counter.Content = $"{value}";
            }
            m_Counter.Enabled = value != 0;
        }
    }

    public override void Initialize(UI? parentUI, UIWidget? parentWidget)
    {
        base.Initialize(parentUI, parentWidget);
        if (Owner.Parent != null)
            mUIGraphing = Owner.GetAbove<UIGraphing>();
    }

    public void DoSetup(int maxGridCount, int multiplier, bool showGrid, QuestionUnit question, Color color)
    {
        mMaxGridCount = maxGridCount;
        mMultiplier = multiplier;
        if (m_RawImage != null)
            m_RawImage.Texture = question._Image;
        m_ProgressBar._FillImage.Color = color;
        m_ProgressBar.pProgress = 0;
        SetData(question);
        ShowHighlightWidget(false);
        for (var i = 1; i <= maxGridCount / multiplier; i++)
            m_GridMenu.AddWidget($"Grid{i}").pVisible = showGrid;
        pCurrentFilledGridCount = 0;
    }

    public void ShowHighlightWidget(bool highlight)
    {
        if (m_HighlightWidget != null)
            m_HighlightWidget.pVisible = highlight;
    }

    public void SetData(object data) => m_ProgressBar.pData = data;

    /// <summary>Determines whether the crates themselves can be tapped.</summary>
    public void SetProgressBarState(WidgetState state)
    {
        m_ProgressBar.pState = state;
        if (m_ProgressBar.Get<NonDrawableGraphic>() is { } area)
            area.Enabled = state == WidgetState.INTERACTIVE;
    }

    public override void OnPointerDown(PointerEvent eventData)
    {
        base.OnPointerDown(eventData);
        mDrawnCount = 0;
        StartOnDrag(eventData);
    }

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => StartOnDrag(e);

    public void OnEndDrag(PointerEvent e) { }

    protected override void Update()
    {
        base.Update();
        var now = m_ProgressBar.pProgress;
        var goal = (float)mCurrentCount / mMaxGridCount;
        if (now != goal)
            m_ProgressBar.pProgress =
                now + Math.Clamp(goal - now, -m_FillSpeed * Clock.Delta, m_FillSpeed * Clock.Delta);
    }

    private void StartOnDrag(PointerEvent eventData)
    {
        if (!IsPointerValid(eventData) || mUIGraphing == null || mUIGraphing.pState != WidgetState.INTERACTIVE)
            return;
        var height = UIUtility
            .ScreenPointToLocalNormalized(pRectTransform!, mUIGraphing.pCanvas!, new Vector3(eventData.Position, 0))
            .Y;
        var count = (int)MathF.Ceiling(height * mMaxGridCount);
        // A finger that merely trembles leaves the bar to the hand at the buttons, and so does one that begins on the card below.
        if (count == mDrawnCount)
            return;
        mDrawnCount = count;
        mUIGraphing.OnFingerRedoDeGraphColumn(this, pParentUI!.FindWidgetIndex(this), count);
    }
}
