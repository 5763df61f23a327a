/*
 * Leads the child through a chain of menus, from category to lesson, and launches the chosen game.
 * A selection arrives in OnSelected, which opens the child menu, redraws the trail and notes the
 * chosen index; the back button and the trail undo such steps through ProcessNavigation. The noted
 * indexes are static and outlive the screen, so OnFreePlayDataLoaded can replay them when the
 * screen is created again after a game.
 */
namespace DEZidaz.FreePlay;

using System.Collections;
using DEZidaz.Store;

/// <summary>
/// Screen of free play: the child chooses any game by pictures. After a game it returns to the page that it left. Pages with a single
/// choice are skipped in both directions.
/// </summary>
public class UIFreePlay : UI
{
    /// <summary>Time for which a new page or the back button ignores taps, in seconds, so that a double tap leads only one page on or back.</summary>
    private const float DoubleTap = .4f;

    // Index of the selected item on each level.
    private static readonly List<int> mNavigationIndexes = [];

    public UISelectableMenu _UICategoriesMenu;
    public UIQuickPlaySelector _UIQuickPlaySelector;
    public LocaleString _GameNotFoundText = new("There are no games here yet.");
    public SoundClip? _LockedGameClip;
    public AudioSequencer _IntroVO;
    public string m_FreePlayObjectName = "PfUIFreePlay";
    public Animator? m_Animator;

    /// <summary>
    /// Pages opened after the categories, with the current one on top. It is empty on the first
    /// page.
    /// </summary>
    private readonly Stack<UISelectableMenu> mNavigatedMenus = new();
    /// <summary>
    /// True while saved choices are replayed: OnSelected then neither pauses taps nor chooses
    /// single items, because those choices are in the saved path already.
    /// </summary>
    private bool mIsReopening;

    static UIFreePlay() => Stage.Resetting += mNavigationIndexes.Clear;

    /// <summary>True to begin at the first page.</summary>
    public bool pResetUI { get; set; }

    public void LoadLesson(UIWidget widget) => LoadLesson((widget.pData as FPTWidgetUserData)?._ItemData);

    /// <summary>
    /// A node without a game, or a game without a scene, leads to a spoken message and leaves the
    /// screen open.
    /// </summary>
    public void LoadLesson(FPTNode? node)
    {
        if (
            node?.pProductMap is not { } game
            || MiniGamesConfig.GetGameData(game.GameName ?? "")?._Scene is not { Length: > 0 } scene
        )
        {
            GameUtilities.Tell(_GameNotFoundText.GetLocalizedString(), voice: _LockedGameClip);
            return;
        }
        // Hiding the screen also gives up its exclusive hold, through OnVisibleChanged.
        pVisible = false;
        Map.Launch(PlayedFrom.FreePlay, game, scene);
    }

    /// <summary>Returns to an earlier page. The last one is the current page, so nothing happens there.</summary>
    public void ProcessNavigation(int depth)
    {
        // The depth is the index of a step in the trail. With three pages open, depth 0 closes two
        // and leaves the page which the first choice opened; depth -1 closes all three and shows
        // the categories.
        if (mNavigatedMenus.Count == 0 || depth >= mNavigatedMenus.Count - 1)
            return;
        while (mNavigatedMenus.Count > depth + 1)
        {
            var menu = mNavigatedMenus.Pop();
            // The index goes together with its page, or a later return would replay a choice that
            // was taken back.
            mNavigationIndexes.RemoveAt(mNavigationIndexes.Count - 1);
            menu.pVisible = false;
            if (menu == _UICategoriesMenu._ChildMenu)
                _UIQuickPlaySelector._NavigationStackMenu.pVisible = false;
            if (menu._ParentMenu != null)
            {
                menu._ParentMenu.pVisible = true;
                // The trail ends at the first menu without a chosen widget, so this must be
                // cleared before the trail is redrawn. Clearing the selection lets the same card
                // be chosen again.
                menu._ParentMenu.pCustomSelectedWidget = null;
                menu._ParentMenu.pSelectedWidget = null;
            }
            _UIQuickPlaySelector.UpdateNavigationStack(_UICategoriesMenu);
        }
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Owner.Name = m_FreePlayObjectName;
    }

    protected override void Start()
    {
        base.Start();
        _UIQuickPlaySelector._NavigationStackMenu.pVisible = false;
        _UIQuickPlaySelector.OnQuickPlayButtonClicked += LoadLesson;
        _UIQuickPlaySelector.OnNavigationButtonClicked += ProcessNavigation;
        UIStore.OnStoreOpen += OnStoreOpen;
        UIStore.OnStoreClosed += OnStoreClosed;
        // The path must be cleared before Init, which calls back immediately if the curriculum is
        // loaded and would replay it.
        if (pResetUI)
            mNavigationIndexes.Clear();
        FreePlayTree.pInstance.Init(OnFreePlayDataLoaded, false);
        SetExclusive();
        // The welcome isn't repeated when the child returns from a game to the page that it left.
        if (!Map.pIsFreePlayMode || mNavigationIndexes.Count == 0)
            _IntroVO.Play(null);
        Map.pIsFreePlayMode = false;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BackButton)
            return;
        // On the first page there is nothing to go back to, so the button closes the screen.
        if (mNavigatedMenus.Count == 0)
            Destroy(Owner);
        else
        {
            StepBack();
            StartRoutine(AwaitNextTap(widget));
        }
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null || fromUI is not UISelectableMenu menu)
            return;
        // The trail is built from this value, so it has to be set before UpdateNavigationStack. A
        // lesson adds no index, which is why the child returns to the page of lessons.
        menu.pCustomSelectedWidget = widget;
        if (menu._MenuType == MenuType.Lesson)
        {
            LoadLesson(widget);
            return;
        }
        if (menu._ChildMenu.OrNull() is not { } child)
            return;
        if (!mNavigatedMenus.Contains(child))
        {
            mNavigatedMenus.Push(child);
            child.pVisible = true;
            _UIQuickPlaySelector._NavigationStackMenu.pVisible = true;
            menu.pVisible = false;
            if (!mIsReopening)
                StartRoutine(AwaitNextTap(child));
        }
        _UIQuickPlaySelector.UpdateNavigationStack(_UICategoriesMenu);
        mNavigationIndexes.Add(menu.pChildWidgets.IndexOf(widget));
        // A page with one item is passed by selecting that item here, which runs this method again
        // for the next level. If category 2 has a single game with three subjects, the path
        // becomes 2, 0 and the subjects are shown. A single lesson launches at once.
        if (mIsReopening || child.pChildWidgets is not [var only])
            return;
        // The next menu must be filled before the selection, since the nested call counts its
        // items.
        if (child._ChildMenu != null)
            child._ChildMenu.CreateMenuItems((only.pData as FPTWidgetUserData)?._ItemData, 1);
        child.pSelectedWidget = only;
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            _UICategoriesMenu.pVisible = true;
        else
            RemoveExclusive();
    }

    protected override void OnDisable()
    {
        // Also silences the welcome when the store deactivates the screen.
        _IntroVO.pSoundChannel?.Stop();
        RemoveExclusive();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        // These events are static and would otherwise go on calling a destroyed screen.
        UIStore.OnStoreOpen -= OnStoreOpen;
        UIStore.OnStoreClosed -= OnStoreClosed;
        base.OnDestroy();
    }

    // Coroutine: lets a new page or the back button ignore the second half of a double tap.
    private static IEnumerator AwaitNextTap(UIBase tapped)
    {
        tapped.pState = WidgetState.NOT_INTERACTIVE;
        yield return Wait.Seconds(DoubleTap);
        tapped.pState = WidgetState.INTERACTIVE;
    }

    /// <summary>Returns to the previous page that offers a choice.</summary>
    private void StepBack()
    {
        // Depth Count - 2 closes exactly one page. Pages with one item are closed too, since they
        // would offer nothing to choose; an empty stack ends the loop at the categories.
        do ProcessNavigation(mNavigatedMenus.Count - 2);
        while (mNavigatedMenus.TryPeek(out var menu) && menu.pChildWidgets.Count == 1);
    }

    private void OnStoreOpen(UIStore store)
    {
        Owner.Active = false;
        if (m_Animator != null)
            m_Animator.Enabled = false;
    }

    private void OnStoreClosed()
    {
        Owner.Active = true;
        // OnDisable gave up the exclusive hold when the store opened.
        SetExclusive();
    }

    private void OnFreePlayDataLoaded(FPTNode root)
    {
        // The curriculum may arrive after the screen has been destroyed.
        if (this == null)
            return;
        _UICategoriesMenu.CreateMenuItems(root, 1);
        // A copy is needed because each replayed selection adds its index to the list again.
        var path = mNavigationIndexes.ToArray();
        mNavigationIndexes.Clear();
        UISelectableMenu? menu = _UICategoriesMenu;
        mIsReopening = true;
        foreach (var index in path)
        {
            // If an index no longer exists, the replay stops at the last page that could be
            // reached.
            if (menu == null || menu.pChildWidgets.ElementAtOrDefault(index) is not { } item)
                break;
            if (menu._ChildMenu != null)
                menu._ChildMenu.CreateMenuItems(((FPTWidgetUserData)item.pData!)._ItemData, 1);
            menu.pSelectedWidget = item;
            menu = menu._ChildMenu;
        }
        mIsReopening = false;
        // A single lesson launches without its page being seen, so the return goes back to the
        // last page with a choice.
        if (mNavigatedMenus.TryPeek(out var last) && last.pChildWidgets.Count == 1)
            StepBack();
        _UIQuickPlaySelector.UpdateNavigationStack(_UICategoriesMenu);
    }
}
