/*
 * Draws the trail of choices and picks random games. The trail is rebuilt from the menus' chosen
 * widgets at every update, so its steps stand in the order of the levels. Taps are passed on
 * through two callbacks, and the listener does the navigating and launching.
 */
namespace DEZidaz.FreePlay;

/// <summary>Breadcrumb trail of free play, and a button that starts a random game below the last choice.</summary>
public class UIQuickPlaySelector : UI
{
    /// <summary>
    /// Levels of nodes below the root, down to the lessons.
    /// </summary>
    private const int Levels = 4;

    public UIButton _QuickPlayButton;
    public UIMenu _NavigationStackMenu;

    public Action<FPTNode?>? OnQuickPlayButtonClicked;
    public Action<int>? OnNavigationButtonClicked;

    public void UpdateNavigationStack(UISelectableMenu categories)
    {
        _NavigationStackMenu.ClearChildren();
        CreateNavigationStack(categories._ChildMenu);
    }

    /// <summary>Returns a random game below the last choice, or null if there is none.</summary>
    public FPTNode? GetRandomLessonToBePlayed()
    {
        var choices = _NavigationStackMenu.pChildWidgets;
        var from = choices.Count > 0 ? (choices[^1].pData as FPTWidgetUserData)?._ItemData : null;
        // Each step of the trail is one level down. After one choice the lessons lie 4 - 1 = 3
        // levels below it; without a choice the search starts at the root and goes down all 4.
        var lessons = FreePlayTree.GetNodes(Levels - choices.Count, from);
        return lessons.Count == 0 ? null : lessons[Chance.Range(0, lessons.Count)];
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        // Null is passed on if there is no game, and the listener has to handle it.
        if (widget == _QuickPlayButton)
            OnQuickPlayButtonClicked?.Invoke(GetRandomLessonToBePlayed());
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        // The index in the trail is the depth to return to.
        if (widget != null && fromUI == _NavigationStackMenu)
            OnNavigationButtonClicked?.Invoke(_NavigationStackMenu.pChildWidgets.IndexOf(widget));
    }

    private void CreateNavigationStack(UISelectableMenu? menu)
    {
        // Each menu's parent holds the choice that led to it, so the walk ends at the first level
        // without one.
        for (
            ;
            menu != null && menu._ParentMenu != null && menu._ParentMenu.pCustomSelectedWidget != null;
            menu = menu._ChildMenu
        )
        {
            var chosen = menu._ParentMenu.pCustomSelectedWidget;
            if (chosen.pData is not FPTWidgetUserData data)
                return;
            var item = _NavigationStackMenu.AddWidget(chosen.Name);
            if (item._Text != null)
                item.pText = chosen.pText;
            // The data controls the widget it is tied to, so the step needs its own copy. The
            // widget is set before loading starts, so that the picture has a target.
            var copy = data.Clone();
            copy._Widget = item;
            item.pData = copy;
            copy.LoadResource();
        }
    }
}
