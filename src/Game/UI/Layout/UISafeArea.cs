/*
 * Sets the anchors of one rectangle so that it covers the safe area of the display. OnCreate finds
 * the canvas and the rectangle, Start applies the area on all platforms, and Update applies it
 * again on mobile ones when its size changes. As the rectangle's lower edge rises, its children
 * rise with it; ShiftCorners moves small corner widgets back by the same distance. Update also
 * reports changes of the resolution or orientation.
 */
namespace DEZidaz;

/// <summary>
/// Fits a screen's content into the display's safe area. Small widgets in the two lower corners may stay where they are: there, only the
/// middle of the edge is treated as covered.
/// </summary>
public class UISafeArea : ZVBehaviour
{
    public bool _CanBottomCornerWidgetsMoveUp;

    /// <summary>Width of the two corners, as a fraction of the screen's width.</summary>
    public float _IgnoreThresholdFromEdges = .2f;

    /// <summary>Rectangle that is fitted. Defaults to the child "SafeArea".</summary>
    public RectTransform? _SafeAreaTransform;

    private Canvas? mCanvas;
    /// <summary>
    /// Area applied last. It is empty at first, so the first shift is measured from the lower edge
    /// of the screen.
    /// </summary>
    private Rect mLastSafeArea;
    private Rect mForceSafeAreaRect;
    private Vector2 mLastResolution;

    public event Action? OnOrientationChanged;
    public event Action? OnResolutionChanged;

    public Rect GetScreenSafeArea() => Screen.SafeArea;

    public void ApplySafeArea(Rect safeArea)
    {
        if (_SafeAreaTransform == null || mCanvas == null)
            return;
        var screen = ((RectTransform)mCanvas.RootCanvas.Transform).Size;
        _SafeAreaTransform.AnchorMin = safeArea.Min / screen;
        _SafeAreaTransform.AnchorMax = safeArea.Max / screen;
        // This needs the new anchors, since it checks where the children are now, and the previous
        // area, which is overwritten next. If the lower edge goes from 0 to 40 at a scale of 1,
        // the offset is -40.
        if (!_CanBottomCornerWidgetsMoveUp)
            ShiftCorners((mLastSafeArea.Y - safeArea.Y) / mCanvas.ScaleFactor);
        mLastSafeArea = safeArea;
    }

    protected override void OnCreate()
    {
        var edge = _IgnoreThresholdFromEdges * Screen.Width;
        // Middle of the screen at full height. With a threshold of .2 and a width of 1280, it
        // reaches from 256 to 1024.
        mForceSafeAreaRect = new Rect(edge, 0, Screen.Width - 2 * edge, Screen.Height);
        mCanvas = Get<Canvas>() is { } own ? own : Owner.Root.Get<Canvas>();
        mLastResolution = new Vector2(Screen.Width, Screen.Height);
        if (_SafeAreaTransform == null && Owner.FindChild("SafeArea") is { } child)
            _SafeAreaTransform = child.Rect;
    }

    protected override void Start() => ApplySafeArea(GetScreenSafeArea());

    protected override void Update()
    {
        var resolution = new Vector2(Screen.Width, Screen.Height);
        if (resolution != mLastResolution)
        {
            // True if the screen went from landscape to portrait or back. A square screen counts
            // as portrait.
            var turned = resolution.X > resolution.Y != mLastResolution.X > mLastResolution.Y;
            mLastResolution = resolution;
            if (!Platform.IsMobile())
                OnResolutionChanged?.Invoke();
            else if (turned)
                OnOrientationChanged?.Invoke();
        }
        if (Platform.IsMobile() && GetScreenSafeArea().Size != mLastSafeArea.Size)
            ApplySafeArea(GetScreenSafeArea());
    }

    private void ShiftCorners(float offset)
    {
        if (offset == 0)
            return;
        foreach (var child in _SafeAreaTransform!.Owner.Children)
        {
            // Only children anchored to the left or right end of the lower edge qualify; those
            // stretched horizontally are left alone.
            if (
                child.Rect is not { } rect
                || rect.AnchorMin.Y != 0
                || rect.AnchorMin.X != rect.AnchorMax.X
                || rect.AnchorMin.X is not (0 or 1)
            )
                continue;
            var size = rect.Size * new Vector2(rect.WorldScale.X, rect.WorldScale.Y);
            // Lower left corner on the screen: the position is that of the pivot, so the pivot's
            // share of the size is taken off.
            var place = UIUtility.WorldToScreenPoint(rect.Position, mCanvas!.Camera) - size * rect.Pivot;
            if (!new Rect(place.X, place.Y, size.X, size.Y).Overlaps(mForceSafeAreaRect))
                rect.AnchoredPosition += new Vector2(0, offset);
        }
    }
}
