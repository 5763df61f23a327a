/*
 * Adds arrow buttons, centering of items and a check of the menu's state to a scroll view.
 * Initialize connects the arrows through MenuParts; until then, scrolling and dragging are ignored
 * and the arrows aren't updated. A pressed arrow changes the scroll position step by step, and its
 * click sets the velocity for the glide. LateUpdate shows or hides the arrows in pairs while the
 * menu is visible.
 */
namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Scroll view with arrow buttons that scroll while pressed. They are hidden if everything fits.</summary>
public class ScrollableRect : ScrollView
{
    /// <summary>Background, which only follows the list's visibility and state.</summary>
    public UIWidget? _Background;
    public UIWidget? _ScrollUpButton;
    public UIWidget? _ScrollDownButton;
    public UIWidget? _ScrollRightButton;
    public UIWidget? _ScrollLeftButton;

    /// <summary>Distance per tick that a pressed arrow scrolls, in units.</summary>
    public float _ScrollStep = 10;

    /// <summary>Speed in units per second at which the list glides on from a released arrow, so that a tap brings the next item.</summary>
    public float _GlideSpeed;

    private readonly UIEvents mEventReceiver = new();
    private MenuParts? mParts;
    private UIMenu? mMenu;

    /// <summary>
    /// The margin keeps rounding errors from showing arrows for content that just fits.
    /// </summary>
    public bool pHorizontalScrollButtonsNeeded => ContentBounds.Width > ViewBounds.Width + .01f;

    public bool pVerticalScrollButtonsNeeded => ContentBounds.Height > ViewBounds.Height + .01f;

    public void Initialize()
    {
        // A second call would subscribe the handlers twice and double each step.
        if (mParts != null)
            return;
        mMenu = Get<UIMenu>();
        mEventReceiver.OnPressRepeated += OnPressRepeated;
        mEventReceiver.OnClick += OnClick;
        mParts = new MenuParts(
            mMenu!,
            mEventReceiver,
            _Background,
            _ScrollUpButton,
            _ScrollDownButton,
            _ScrollRightButton,
            _ScrollLeftButton
        );
    }

    /// <summary>Sets the scroll position, from 0 to 1, on each axis that can be scrolled.</summary>
    public void SetScrollValue(float normalizedPosition)
    {
        normalizedPosition = Math.Clamp(normalizedPosition, 0, 1);
        var place = Place;
        if (Vertical)
            place.Y = normalizedPosition;
        if (Horizontal)
            place.X = normalizedPosition;
        Place = place;
    }

    /// <summary>
    /// The index must not be negative; UIMenu checks that before it calls this. An index past the
    /// end is ignored.
    /// </summary>
    public virtual void ScrollItemToCenter(int idx, TweenParam tweenParam)
    {
        if (Content == null || Viewport == null || idx >= Content.Owner.ChildCount)
            return;
        var from = Place;
        var to = Place;
        var item = Content.Owner.GetChild(idx).Transform.LocalPosition;
        var content = Content.Rect;
        var view = Viewport.Rect;
        // An axis on which the content fits keeps its place. The check also keeps the divisor in
        // PlaceOf above zero.
        if (Horizontal && content.Width > view.Width)
            to.X = PlaceOf(item.X, content.Left, content.Right, view.Width);
        if (Vertical && content.Height > view.Height)
            to.Y = PlaceOf(item.Y, content.Bottom, content.Top, view.Height);
        // Ends an earlier scroll, which would compete with the new one for the position.
        Tween.Tween.Stop(Owner);
        Tween.Tween.ScrollTo(Owner, from, to, tweenParam);
    }

    public override void OnScroll(PointerEvent e)
    {
        if (TakesInput)
            base.OnScroll(e);
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        if (TakesInput)
            base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (TakesInput)
            base.OnDrag(e);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (mMenu == null || !mMenu.pVisibleInHierarchy)
            return;
        // With permanent scrollbars, the arrows depend only on whether the axis can be scrolled,
        // not on the size of the content.
        ShowArrows(
            _ScrollUpButton,
            _ScrollDownButton,
            VerticalVisibility == ScrollbarVisibility.Permanent ? Vertical : pVerticalScrollButtonsNeeded
        );
        ShowArrows(
            _ScrollRightButton,
            _ScrollLeftButton,
            HorizontalVisibility == ScrollbarVisibility.Permanent ? Horizontal : pHorizontalScrollButtonsNeeded
        );
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mParts?.Release();
    }

    /// <summary>
    /// UIMenu can make itself non-interactive while it scrolls an item to the center; user input
    /// then can't disturb that scroll.
    /// </summary>
    private bool TakesInput => mMenu != null && mMenu.pState == WidgetState.INTERACTIVE;

    /// <summary>
    /// Scroll position from 0 to 1 that puts the item in the middle of the view. For content from 0
    /// to 1000 and a view of 200, an item at 500 gives (500 - 100) / 800 = .5. One at 50 can't be
    /// centered and is clamped to 0.
    /// </summary>
    private static float PlaceOf(float item, float low, float high, float view) =>
        Math.Clamp((item - (low + view / 2)) / (high - low - view), 0, 1);

    /// <summary>
    /// Arrows work as a pair: if one is missing, the other keeps its state.
    /// </summary>
    private static void ShowArrows(UIWidget? one, UIWidget? other, bool show)
    {
        if (one == null || other == null)
            return;
        one.Owner.Active = other.Owner.Active = show;
    }

    private void OnPressRepeated(UIWidget arrow)
    {
        var place = Place;
        // Converts units into a fraction of the content: a step of 10 in content 500 high changes
        // the position by .02.
        if (Vertical)
            place.Y += Way(arrow, _ScrollUpButton, _ScrollDownButton) * _ScrollStep / ContentBounds.Height;
        if (Horizontal)
            place.X += Way(arrow, _ScrollRightButton, _ScrollLeftButton) * _ScrollStep / ContentBounds.Width;
        Place = place;
    }

    /// <summary>
    /// The content moves against the direction of the arrow, hence the minus: for the upper arrow,
    /// it glides down.
    /// </summary>
    private void OnClick(UIWidget arrow, PointerEvent? touch) =>
        Velocity =
            -_GlideSpeed
            * new Vector2(
                Horizontal ? Way(arrow, _ScrollRightButton, _ScrollLeftButton) : 0,
                Vertical ? Way(arrow, _ScrollUpButton, _ScrollDownButton) : 0
            );

    /// <summary>
    /// Gives 1 for up or right, -1 for down or left. Arrows of the other axis and the background,
    /// which shares the event receiver, give 0 and so cause no movement.
    /// </summary>
    private static int Way(UIWidget arrow, UIWidget? more, UIWidget? less) =>
        arrow == more ? 1
        : arrow == less ? -1
        : 0;
}
