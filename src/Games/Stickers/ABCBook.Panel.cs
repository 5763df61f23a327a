namespace ZVQMiniGames.StickerBook;

/// <summary>The panel with the stickers, which can slide aside.</summary>
public partial class ABCBook
{
    private const float Near = .5f;

    public SceneObject _SlidingPanel;

    /// <summary>Smoothing rate per second with which the panel slides.</summary>
    public float _SlidingPanelSpeed = 8;
    public Vector3 _SlidingPanelClosePosition;

    private Vector3 mOpenPosition;
    private bool mIsPanelOpen = true;
    private bool mIsPanelMoving;
    private bool mIsDragFinished = true;

    public void SlidePanel()
    {
        var goal = mIsPanelOpen ? mOpenPosition : _SlidingPanelClosePosition;
        var place = Vector3.Lerp(
            _SlidingPanel.Transform.LocalPosition,
            goal,
            Math.Min(Clock.Delta * _SlidingPanelSpeed, 1)
        );
        _SlidingPanel.Transform.LocalPosition = place;
        mIsPanelMoving = Vector3.Distance(place, goal) >= Near;
    }

    private void TogglePanel()
    {
        if (!mIsPanelMoving)
            SetPanel(!mIsPanelOpen);
        mIsPanelMoving = true;
    }

    private void DragPanel(float way)
    {
        if (way == 0)
            return;
        SetPanel(way < 0);
        var place = _SlidingPanel.Transform.LocalPosition;
        var goal = mIsPanelOpen ? mOpenPosition : _SlidingPanelClosePosition;
        var x = place.X + 2 * way;
        mIsDragFinished = mIsPanelOpen ? x <= goal.X : x >= goal.X;
        _SlidingPanel.Transform.LocalPosition = place with { X = mIsDragFinished ? goal.X : x };
    }

    private void ReleasePanel()
    {
        if (!mIsDragFinished)
            mIsPanelMoving = true;
        mIsDragFinished = true;
    }

    private void SetPanel(bool isOpen)
    {
        if (mIsPanelOpen == isOpen)
            return;
        mIsPanelOpen = isOpen;
        // The arrow points to where the panel will go.
        if (mPanelButton != null && mPanelButton.Owner.FindBelow("Icon") is { } arrow)
            arrow.Transform.LocalScale = new Vector3(isOpen ? 1 : -1, 1, 1);
        _GameManager.PlaySFX(isOpen ? _GameManager._PanelSlideInSFX : _GameManager._PanelSlideOutSFX, null);
    }
}
