namespace DEZidaz.NameSelection;

/// <summary>
/// Scrolling list of words for one position in a name. Blank entries at both ends let the first and last words scroll
/// to the center.
/// </summary>
public class UINameMenuBase : UIMenu
{
    /// <summary>Seconds that an arrow must be held before the list auto-scrolls.</summary>
    private const float HoldTime = .3f;
    private const int UsualIndex = 2;

    /// <summary>Label for "no word", understandable without reading.</summary>
    private const string Dash = "–";

    public string _ScrollPrevBtnName;
    public string _ScrollNextBtnName;

    /// <summary>Entries per row (or column).</summary>
    public int m_NumRowOrCol = 1;

    private readonly List<DisplayName> mNames = [];
    private float mPrevScrolledTime = .5f;
    private float mHoldStartTime;
    private Vector2 mScrollPos;

    public IReadOnlyList<DisplayName> pNames => mNames;

    private UINameSelect? pScreen => pParentUI as UINameSelect;
    private int pSelectedIndex => pSelectedWidget == null ? UsualIndex : FindWidgetIndex(pSelectedWidget);

    public override void Initialize(UI? parentUI)
    {
        base.Initialize(parentUI);
        if (pScrollRect != null)
            pScrollRect.Changed += OnScrollValueChanged;
    }

    public virtual void AddUserData(DisplayName inEntry)
    {
        mNames.Add(inEntry);
        if (pParentUI == null)
            return;
        var item = AddWidget(inEntry.Name ?? "");
        item.pVisible = true;
        item.pLocalPosition = Vector3.Zero;
        item.pText = inEntry.Name == UINameSelect.Nothing ? Dash : inEntry.Name ?? "";
        item.pState = WidgetState.INTERACTIVE;
        item.Name = $"data{mNames.Count}";
        if (!string.IsNullOrEmpty(inEntry.Name))
            return;
        // Blank entries are only padding.
        item.pState = WidgetState.NOT_INTERACTIVE;
        if (item._Background != null)
            item._Background.Color = Color.Clear;
    }

    public string? GetNameUnderSelection() => GetSelectedDisplayNameData()?.Name;

    public DisplayName? GetSelectedDisplayNameData() => mNames.ElementAtOrDefault(pSelectedIndex);

    /// <summary>Selects an entry and scrolls it to the center.</summary>
    public void Choose(int inIndex)
    {
        pSelectedWidget = GetWidgetAt(inIndex);
        SetTopItemIdx(inIndex);
    }

    public void SetTopItemIdx(int inIndex)
    {
        SetTopItemIdxNoSliderUpdate(inIndex);
        SyncSlider();
    }

    public void SetTopItemIdxNoSliderUpdate(int inIndex)
    {
        if (pSelectedWidget == null || pScrollRect == null)
            return;
        var size = pSelectedWidget.pRectTransform!.Size * (inIndex / m_NumRowOrCol);
        mScrollPos = pScrollRect.Horizontal ? new Vector2(size.X, mScrollPos.Y) : new Vector2(mScrollPos.X, size.Y);
    }

    public void SyncSlider()
    {
        if (pScrollRect is not ScrollableRect view || pSelectedWidget == null)
            return;
        var (item, room, wanted) = view.Horizontal
            ? (pSelectedWidget.pRectTransform!.Size.X, view.ViewBounds.Width, mScrollPos.X)
            : (pSelectedWidget.pRectTransform!.Size.Y, view.ViewBounds.Height, mScrollPos.Y);
        var hidden = (mNames.Count + m_NumRowOrCol - 1) / m_NumRowOrCol - MathF.Round(room / item);
        if (hidden <= 0)
            return;
        var place = (wanted + item / 2 - room / 2) / (item * hidden);
        view.SetScrollValue(view.Horizontal ? place : 1 - place);
    }

    /// <summary>Called each tick while an arrow is held: scrolls one entry at a time after a short delay.</summary>
    public void OnScroll(int inDirection)
    {
        if (mHoldStartTime <= HoldTime)
        {
            mHoldStartTime += Clock.Delta;
            return;
        }
        if (pScreen == null || (float)Clock.Real - mPrevScrolledTime <= pScreen._ScrollUpdateTime)
            return;
        mPrevScrolledTime = (float)Clock.Real;
        MyScroll(inDirection);
    }

    /// <summary>Selects the next entry in this direction, if there is one.</summary>
    public void MyScroll(int inDirection)
    {
        var index = pSelectedIndex + inDirection;
        if (string.IsNullOrEmpty(mNames.ElementAtOrDefault(index)?.Name))
            return;
        Choose(index);
        if (pScreen != null)
            pScreen.SetSelection();
    }

    public UIWidget? GetLoadingItem(string inName) => FindWidget(inName);

    /// <summary>Called when an arrow is released; a short press moves by one entry.</summary>
    internal void OnArrow(int inDirection)
    {
        if (mHoldStartTime <= HoldTime)
            MyScroll(inDirection);
        mHoldStartTime = 0;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Name.Contains("Scroll", StringComparison.Ordinal))
            mHoldStartTime = 0;
        var index = FindWidgetIndex(widget);
        if (pScreen == null || index < pScreen._NumBlankEntries || string.IsNullOrEmpty(widget.pText))
            return;
        Choose(index);
        pScreen.SetSelection();
        pScreen.SayName();
    }

    protected override void OnScrollValueChanged(Vector2 scrollValue)
    {
        base.OnScrollValueChanged(scrollValue);
        if (pScreen != null)
            pScreen.SetSelection();
    }
}
