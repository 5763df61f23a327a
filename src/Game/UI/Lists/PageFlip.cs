/*
 * Divides the content of a scroll view into pages and moves it by whole pages. Initialize has to
 * run before Start, which otherwise finds no menu and leaves the arrows unconnected. Drags are
 * kept within the first and last page by OnDrag, and OnEndDrag picks the nearest page; arrow
 * clicks pick a neighbor. Both end in GoTo, which starts the tween and updates the arrows. After
 * items are added or removed, UpdatePageCount has to be called.
 */
namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Paging for a grid in a scroll view: drags snap to a page, arrows turn to the next. A page is as large as the view.</summary>
public class PageFlip : Component, IDrag, IEndDrag
{
    public UIWidget? _Previous;
    public UIWidget? _Next;
    public float _SnapDuration = .5f;

    private readonly UIEvents mEventReceiver = new();
    private MenuParts? mParts;
    private UIMenu? mMenu;
    private RectTransform? mContent;
    private GridLayout? mGridLayoutGroup;
    private Vector3 mContentInitialPosition;
    private Vector3 mContentExtremePosition;
    private Vector2 mPageSize;
    private bool mIsHorizontal;

    public int pTotalPage { get; set; }

    /// <summary>Number of the current page, from 1. While scrolling, that of the target page.</summary>
    public int pCurrentPage { get; private set; }

    public void Initialize(ScrollView scrollRect)
    {
        // mMenu is still null on the first call, so that a repeated call doesn't subscribe again
        // and turn two pages per click.
        if (mMenu == null)
            mEventReceiver.OnClick += OnArrowClick;
        mMenu = Get<UIMenu>();
        mContent = scrollRect.Content;
        // The content has to be at its first page now, as all other places are measured from here.
        mContentInitialPosition = mContent!.LocalPosition;
        scrollRect.Movement = ScrollMovement.Free;
        // Inertia would carry the content on after a release, against the tween that snaps it to a
        // page.
        scrollRect.HasInertia = false;
        if (scrollRect.Horizontal && scrollRect.Vertical)
            ZVDebug.LogError(
                "Page flip doesn't work as expected if scroll rect is movable in both horizontal and vertical"
            );
        mIsHorizontal = scrollRect.Horizontal;
        mGridLayoutGroup = Owner.GetBelow<GridLayout>(inactive: true);
        if (mGridLayoutGroup == null)
        {
            ZVDebug.LogError("Cannot use page flip without a grid layout group!");
            return;
        }
        mPageSize = scrollRect.ViewBounds.Size;
        pCurrentPage = 1;
        UpdatePageCount();
    }

    public void UpdatePageCount()
    {
        if (mGridLayoutGroup == null)
            return;
        pTotalPage = CountPages();
        mContentExtremePosition = PlaceOf(pTotalPage);
        // If pages were removed, the current one may no longer exist; the last one is shown then.
        GoTo(Math.Clamp(pCurrentPage, 1, pTotalPage));
    }

    /// <summary>
    /// The number isn't checked here: callers have to keep it from 1 to pTotalPage.
    /// </summary>
    public void GoTo(int pageNumber)
    {
        if (mContent == null)
            return;
        pCurrentPage = pageNumber;
        UpdateArrows();
        // A tween that is still running would pull the content away from the new target.
        Tween.Tween.Stop(mContent.Owner);
        var target = PlaceOf(pageNumber);
        // Nothing moves, but the items in view may have changed and need loading.
        if (mContent.LocalPosition == target)
            mMenu!.UpdateWidgetsInViewLater();
        else
            Tween.Tween.MoveLocalTo(
                mContent.Owner,
                mContent.LocalPosition,
                target,
                new TweenParam(_SnapDuration, _ => mMenu!.UpdateWidgetsInView())
            );
    }

    public void OnDrag(PointerEvent e)
    {
        if (mContent == null)
            return;
        var axis = mIsHorizontal ? 0 : 1;
        var place = mContent.LocalPosition;
        var one = mContentInitialPosition[axis];
        var other = mContentExtremePosition[axis];
        // Horizontal pages lie at falling X, so the last place is the lower limit there;
        // vertically it is the upper one.
        place[axis] = Math.Clamp(place[axis], Math.Min(one, other), Math.Max(one, other));
        mContent.LocalPosition = place;
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (mContent == null || mGridLayoutGroup == null)
            return;
        // Distance from the first page, in pages. With pages 400 wide, content dragged 250 to the
        // left gives .625, which rounds to 1 and so leads to page 2.
        var way = mIsHorizontal
            ? (mContentInitialPosition.X - mContent.LocalPosition.X) / mPageSize.X
            : (mContent.LocalPosition.Y - mContentInitialPosition.Y) / mPageSize.Y;
        GoTo(Math.Clamp((int)MathF.Round(way), 0, pTotalPage - 1) + 1);
    }

    protected override void Start()
    {
        base.Start();
        if (mMenu == null)
            return;
        mParts = new MenuParts(mMenu, mEventReceiver, _Previous, _Next);
        // Earlier calls returned at once because mParts was null.
        UpdateArrows();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mParts?.Release();
    }

    private int CountPages()
    {
        var count = mContent!.Owner.ChildCount;
        if (count == 0)
            return 1;
        var axis = mIsHorizontal ? 0 : 1;
        var across = mGridLayoutGroup!.Columns > 0 ? mGridLayoutGroup.Columns : mGridLayoutGroup.Rows;
        // Example: 10 items in 2 columns with a pitch of 110 take up 550; in a view of 400 that is
        // 1.375 pages, cut to 1.3 and rounded up to 2. A length of 2.05 pages is cut to 2.
        var pages =
            (mGridLayoutGroup.Cell + mGridLayoutGroup.Spacing)[axis] * count / Math.Max(across, 1) / mPageSize[axis];
        // Less than a tenth of a page doesn't count as a page.
        return Math.Max(1, (int)MathF.Ceiling(MathF.Floor(10 * pages) / 10));
    }

    private Vector3 PlaceOf(int page) =>
        mContentInitialPosition
        + (mIsHorizontal ? new Vector3(-mPageSize.X, 0, 0) : new Vector3(0, mPageSize.Y, 0)) * (page - 1);

    private void UpdateArrows()
    {
        if (mParts == null || _Previous == null || _Next == null)
            return;
        _Previous.pVisible = _Next.pVisible = pTotalPage > 1;
        _Previous.pState = pCurrentPage > 1 ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        _Next.pState = pCurrentPage < pTotalPage ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    /// <summary>
    /// There is no clamping because the arrow is disabled on the first or last page.
    /// </summary>
    private void OnArrowClick(UIWidget arrow, PointerEvent? eventData) =>
        GoTo(pCurrentPage + (arrow == _Previous ? -1 : 1));
}
