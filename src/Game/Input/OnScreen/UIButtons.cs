/*
 * Remembers the last pressed widget among the registered ones, so that input code can poll it by
 * name. OnPress and OnClick record the widget, its held state and the tick, and the queries
 * compare these with the given name and Clock.Tick. One set of fields serves the whole screen, so
 * pressing a second registered button replaces the first.
 */
namespace DEZidaz;

/// <summary>Screen of on-screen buttons that drive named inputs.</summary>
public class UIButtons : UI
{
    private readonly List<string> mWidgetToCheck = [];
    private bool mAnyWidgetPressed;
    private int mLastWidgetFrame = -1;
    private string mLastAccessedWidget = "";

    public void AddButtonForCheck(string name)
    {
        if (FindWidget(name) == null)
            Log.Error($"****************** Button {name} Not Found *********************");
        mWidgetToCheck.Add(name, false);
    }

    public bool IsWidgetPressed(string widgetName) => widgetName == mLastAccessedWidget && mAnyWidgetPressed;

    public bool IsWidgetDown(string widgetName) => IsWidgetPressed(widgetName) && mLastWidgetFrame == Clock.Tick;

    /// <summary>
    /// Needs both events: the release from OnPress clears the held state, and OnClick stamps the
    /// tick.
    /// </summary>
    public bool IsWidgetClicked(string widgetName) =>
        widgetName == mLastAccessedWidget && !mAnyWidgetPressed && mLastWidgetFrame == Clock.Tick;

    public bool IsAnyItemClicked() => mLastAccessedWidget.Length > 0;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (mWidgetToCheck.Contains(widget.Name))
            mLastWidgetFrame = Clock.Tick;
    }

    protected override void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        base.OnPress(widget, isPressed, eventData);
        if (!mWidgetToCheck.Contains(widget.Name))
            return;
        mAnyWidgetPressed = isPressed;
        mLastAccessedWidget = widget.Name;
        if (isPressed)
            mLastWidgetFrame = Clock.Tick;
    }
}
