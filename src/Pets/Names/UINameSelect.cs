/*
 * Fills one scrolling menu per name position and joins the selected words into a name.
 * OnInitialize disables the OK and random buttons and requests the words;
 * DisplayNameServiceEventHandler then fills the menus, makes a random selection and enables the
 * buttons. After that, clicks and scrolling change the selection in the menus, which call
 * SetSelection to refresh the label. The menus hold the selection itself; this class only reads it
 * through Words.
 */
namespace DEZidaz.NameSelection;

/// <summary>
/// Screen for putting a name together from predefined words, so that nobody needs to type and no name can be unkind.
/// Each word is spoken when selected.
/// </summary>
public class UINameSelect : UI
{
    /// <summary>
    /// Doubles as the marker for "no word": the menu shows it as a dash and Words leaves it out, so
    /// a real word spelled like this would be dropped too.
    /// </summary>
    internal const string Nothing = "None";

    /// <summary>Resource with the built-in word table.</summary>
    private const string Table = "names";

    public NameSelectMenuData[] _NameMenuList = [];
    public SceneObject? _MsgObject;
    public SoundClip? _IntroClip;

    /// <summary>Seconds per entry while an arrow is held.</summary>
    public float _ScrollUpdateTime = 1;
    public UIWidget? m_BtnOk;
    public UIWidget? m_BtnRandom;
    public UIWidget? m_BtnHelp;
    public UIWidget? m_TxtUserName;
    public UINameSelectOverlay? m_UINameSelectOverlay;
    /// <summary>
    /// Padding at each end of a list. With 2, indexes 0 and 1 are blank and the first entry that
    /// can be selected is at 2.
    /// </summary>
    public int _NumBlankEntries = 2;

    /// <summary>
    /// Means that the screen is done with, not that a name was confirmed: the back button sets it
    /// too.
    /// </summary>
    protected bool mNameSelected;
    private IdleManager? mCoIdleManager;

    public bool IsNameSelected() => mNameSelected;

    public string GetNameSelected() => m_TxtUserName == null ? Combine() : m_TxtUserName.pText;

    /// <summary>
    /// The index is a place in _NameMenuList, not an ordinal. Unlike the combined name, the result
    /// can be null, blank or the "None" marker.
    /// </summary>
    public string? GetNameSelected(int inIndex) => _NameMenuList[inIndex]._UINameMenu.GetNameUnderSelection();

    public virtual void GetNameList() =>
        DisplayNameService.GetDisplayNames(Reply<DisplayNameList>.Then(this, DisplayNameServiceEventHandler), null);

    public virtual void OnNamesLoaded() { }

    public virtual void SetSelection()
    {
        if (m_TxtUserName != null)
            m_TxtUserName.pText = Combine();
    }

    public virtual void SelectNameDone() => mNameSelected = true;

    public void DisplayNameServiceEventHandler(DisplayNameList? inNames)
    {
        // Ignores a further reply once the lists are filled, since AddUserData would append the
        // words a second time.
        if (_NameMenuList.Any(list => list._UINameMenu.pNames.Count > 0))
            return;
        // Fall back to the built-in words if the server doesn't answer.
        var names = inNames is { Names.Length: > 0 }
            ? inNames
            : DisplayNameList.Read(Library.Load<TextAsset>(Table)!.Text);
        // Entries are only ever appended, so the order of these steps is the order in the list.
        // Ten words with the "None" entry make 2 + 1 + 10 + 2 = 15 entries.
        AddBlankEntries(_NumBlankEntries);
        foreach (var list in _NameMenuList)
        {
            if (list._CanBeNone)
                list._UINameMenu.AddUserData(
                    new DisplayName
                    {
                        Name = Nothing,
                        Ordinal = list._Ordinal,
                        DisplayNameID = 0,
                    }
                );
            foreach (var name in names.Names)
                if ((name.Ordinal ?? 1) == list._Ordinal)
                    list._UINameMenu.AddUserData(
                        new DisplayName
                        {
                            Name = name.Name,
                            Ordinal = name.Ordinal,
                            DisplayNameID = name.DisplayNameID,
                        }
                    );
        }
        if (m_UINameSelectOverlay != null)
            m_UINameSelectOverlay.NameListReady();
        AddBlankEntries(_NumBlankEntries);
        // Comes after the closing blanks, because scrolling to the choice depends on the final
        // number of entries.
        OnRandomSelection();
        // Without an IdleManager the intro clip isn't played either.
        if (mCoIdleManager != null)
        {
            if (_IntroClip != null)
                SoundChannel.Play(_IntroClip, Speech.Pool, false);
            mCoIdleManager.StartIdles();
        }
        foreach (var button in new[] { m_BtnOk, m_BtnRandom })
            if (button != null)
                button.pState = WidgetState.INTERACTIVE;
        // Runs last, so that an override finds the lists filled and a selection made.
        OnNamesLoaded();
    }

    public void AddBlankEntries(int inCount)
    {
        foreach (var list in _NameMenuList)
            for (var i = 0; i < inCount; i++)
                list._UINameMenu.AddUserData(new DisplayName { Name = "", Ordinal = list._Ordinal });
    }

    public void OnRandomSelection()
    {
        foreach (var list in _NameMenuList)
        {
            var menu = list._UINameMenu;
            // Holds the indexes of entries that aren't padding. With blanks at 0, 1, 6 and 7 it is
            // 2 to 5, and the random number picks a place in this array rather than in the menu.
            var words = Enumerable
                .Range(0, menu.pNames.Count)
                .Where(i => !string.IsNullOrEmpty(menu.pNames[i].Name))
                .ToArray();
            if (words.Length > 0)
                menu.Choose(words[Chance.Range(0, words.Length)]);
        }
        // Choose doesn't touch the label, so it is refreshed once after all lists have changed.
        SetSelection();
    }

    public void SayName()
    {
        // Cuts off the name still being spoken when the selection changes quickly.
        SoundChannel.StopPool(Speech.Pool);
        Speech.Say(FindVoices(Words()));
    }

    /// <summary>Each word has its own voice clip.</summary>
    public static SoundClip?[] FindVoices(IEnumerable<string> inWords) =>
        [.. inWords.Select(word => Library.Load<SoundClip>("name-" + word.ToLowerInvariant()))];

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mCoIdleManager = Get<IdleManager>();
        foreach (var button in new[] { m_BtnOk, m_BtnRandom })
            if (button != null)
                button.pState = WidgetState.DISABLED;
        // Comes last because the reply handler enables the buttons and uses mCoIdleManager; a
        // reply that arrived at once would otherwise have its buttons disabled again.
        GetNameList();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            mNameSelected = true;
        else if (widget == m_BtnOk)
            SelectNameDone();
        else if (widget == m_BtnHelp && mCoIdleManager != null)
            mCoIdleManager.OnIdlePlay();
        else if (widget == m_BtnRandom)
        {
            OnRandomSelection();
            SayName();
        }
        else if (FindArrow(widget) is var (menu, direction) && menu != null)
        {
            menu.OnArrow(direction);
            // Spoken here, on release, so that holding an arrow doesn't say a name for each entry
            // passed.
            SayName();
        }
    }

    protected override void OnPressRepeated(UIWidget widget)
    {
        base.OnPressRepeated(widget);
        if (FindArrow(widget) is var (menu, direction) && menu != null)
            menu.OnScroll(direction);
    }

    /// <summary>
    /// Matches by widget name and returns the first hit, so arrow names must differ between lists.
    /// A null menu means that the widget isn't an arrow.
    /// </summary>
    private (UINameMenuBase? Menu, int Direction) FindArrow(UIWidget widget)
    {
        foreach (var list in _NameMenuList)
        {
            if (widget.Name == list._UINameMenu._ScrollPrevBtnName)
                return (list._UINameMenu, -1);
            if (widget.Name == list._UINameMenu._ScrollNextBtnName)
                return (list._UINameMenu, 1);
        }
        return default;
    }

    /// <summary>
    /// Follows the order of _NameMenuList, not the ordinals. "Sunny", "None" and "Star" yield
    /// "Sunny" and "Star".
    /// </summary>
    private IEnumerable<string> Words() =>
        _NameMenuList
            .Select(list => list._UINameMenu.GetNameUnderSelection())
            .OfType<string>()
            .Where(word => word.Length > 0 && word != Nothing);

    private string Combine() => string.Join(' ', Words());
}
