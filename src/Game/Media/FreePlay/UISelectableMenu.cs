namespace DEZidaz.FreePlay;

/// <summary>Menu for one level of free play.</summary>
public class UISelectableMenu : UIMenu
{
    public UISelectableMenu? _ParentMenu;
    public UISelectableMenu? _ChildMenu;

    /// <summary>True to fill the next level for the first item at once.</summary>
    public bool _ShowDefaultSelection;
    public AudioSequencer? _IntroVO;
    public MenuType _MenuType;
    public bool _UseProductNameToDisplayLessonName;

    /// <summary>Item that was selected last, which the breadcrumb trail shows.</summary>
    public UIWidget? pCustomSelectedWidget { get; set; }

    public void CreateMenuItems(FPTNode? from, int distance)
    {
        ClearChildren();
        var nodes = FreePlayTree.GetNodes(distance, from);
        // Lessons that haven't been completed come first.
        if (_MenuType == MenuType.Lesson)
            nodes = [.. nodes.OrderBy(node => node.pProductMap!.IsCompleted())];
        foreach (var node in nodes)
        {
            var (caption, icon, voice, intro) = DisplayInfo(node);
            var item = AddWidget(node.pID);
            if (item._Text != null)
                item.pText = caption;
            var data = new FPTWidgetUserData(node, Address(icon), Address(voice), Address(intro)) { _Widget = item };
            item.pData = data;
            data.LoadResource();
        }
        if (_ShowDefaultSelection && _ChildMenu != null && nodes.Count > 0)
            _ChildMenu.CreateMenuItems(nodes[0], distance);
        OnMenuItemsCreated();
    }

    public override void ClearChildren()
    {
        // Pictures that load late mustn't reach items that have been removed.
        foreach (var item in pChildWidgets)
            if (item.pData is FPTWidgetUserData data)
                data._Widget = null;
        base.ClearChildren();
    }

    /// <summary>Called whenever the menu has been filled.</summary>
    protected virtual void OnMenuItemsCreated() { }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            _IntroVO?.Play(null);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (_ChildMenu != null && widget.pData is FPTWidgetUserData data)
            _ChildMenu.CreateMenuItems(data._ItemData, 1);
    }

    protected override void LoadWidget(UIWidget widget)
    {
        base.LoadWidget(widget);
        if (widget.pData is FPTWidgetUserData data)
            data.LoadResource();
    }

    private static string Address(string partial) =>
        partial.Length == 0 ? "" : OrvaloContentManager.GetContentURL(partial);

    private (string Caption, string Icon, string Voice, string Intro) DisplayInfo(FPTNode node)
    {
        var game = node.pProductMap!;
        return _MenuType switch
        {
            MenuType.Category => (
                game.GetAttributeValue(UserProductMap.KeyCategoryName),
                game.GetAttributeValue(UserProductMap.KeyCategoryIcon),
                game.GetAttributeValue(UserProductMap.KeyCategoryVO),
                game.GetAttributeValue(UserProductMap.KeyCategoryIntroVO)
            ),
            MenuType.Game => (
                game.Name ?? game.GameName ?? "",
                game.GetAttributeValue(UserProductMap.KeyGameIcon),
                game.GetAttributeValue(UserProductMap.KeyGameVO),
                ""
            ),
            MenuType.Subject => (
                game.GetAttributeValue(UserProductMap.KeySubjectName),
                game.GetAttributeValue(UserProductMap.KeySubjectIcon),
                game.GetAttributeValue(UserProductMap.KeySubjectVO),
                ""
            ),
            _ => (
                _UseProductNameToDisplayLessonName ? game.Name ?? "" : Noted(game, FreePlayTree.LessonNameKey),
                Noted(game, UserProductMap.KeyLessonIcon),
                Noted(game, UserProductMap.KeyLessonVo),
                ""
            ),
        };
    }

    private static string Noted(UserProductMap game, string key) => game._KeyValuePair.GetValueOrDefault(key, "");
}
