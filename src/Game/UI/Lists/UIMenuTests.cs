/*
 * Runs lists in a scene built by code, with simulated touches, and compares the result with what
 * the list and its screen wrote to a shared log. Begin empties the stage and the log; Make then
 * builds a scrolling column under a screen, while the paging test sets up a grid of its own. Menu
 * logs loading and unloading, Page logs clicks and selections, so the order of entries in Heard
 * shows the order of the calls. Loading and scrolling take effect in later ticks, which is why
 * tests let ticks pass before they check.
 */
namespace Zidaz.Tests;

using DEZidaz;
using static Zidaz.Tests.Finger;

/// <summary>Items of lists: object pool, events, lazy loading and paging.</summary>
public class UIMenuTests
{
    /// <summary>
    /// Static, so that the nested classes can write to it without a reference to the test. It
    /// outlives a single test and is shared, so the tests can't run side by side.
    /// </summary>
    private static readonly List<string> Heard = [];

    /// <summary>List that records what it loads: rows of 100 in a view of 240.</summary>
    private sealed class Menu : UIMenu
    {
        protected override void LoadWidget(UIWidget widget) => Heard.Add("load " + widget.Name);

        protected override void UnloadWidget(UIWidget widget) => Heard.Add("unload " + widget.Name);
    }

    private sealed class Page : UI
    {
        /// <summary>
        /// Runs in the middle of a click: the list tells its screen first and selects the item only
        /// afterwards, so this can still remove the clicked item.
        /// </summary>
        public Action? Answer;

        protected override void OnClick(UIWidget widget, PointerEvent? eventData)
        {
            Heard.Add($"click {widget.Name}");
            Answer?.Invoke();
        }

        protected override void OnSelected(UIWidget? widget, UI fromUI) =>
            Heard.Add($"select {(widget == null ? "none" : widget.Name)}");
    }

    /// <summary>
    /// Set by Make; the paging test doesn't call it and uses a local list instead.
    /// </summary>
    private Menu mMenu = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        // The paging test relies on this, as it expects an empty log without calling Make.
        Heard.Clear();
    }

    [Test]
    public void ItemsAreKeptUpToTheMost()
    {
        Make(new MinMax(3, 5));
        var pool = mMenu.Owner.FindChild("PoolParent")!;
        Assert.That((pool.ChildCount, pool.GetChild(0).Name), Is.EqualTo((3, "PooledWidget")));
        // The list takes the widget that was put into the pool last, hence the third of three.
        var last = pool.GetChild(2);
        Assert.That(mMenu.AddWidget("0").Owner, Is.SameAs(last));
        // The first item left two in the pool. Items 1 and 2 use them up, and 3 to 5 are new
        // copies of the template, so six items exist in all.
        for (var i = 1; i < 6; i++)
            mMenu.AddWidget($"{i}");
        Assert.That(pool.ChildCount, Is.EqualTo(0));
        mMenu.pSelectedWidget = mMenu.GetWidgetAt(2);
        mMenu.ClearChildren();
        using (Assert.EnterMultipleScope())
        {
            // Items return from the last to the first: 5 to 1 fill the five places, and item 0
            // finds the pool full and is destroyed.
            Assert.That(pool.ChildCount, Is.EqualTo(5));
            Assert.That(mMenu.pChildWidgets, Is.Empty);
            Assert.That(mMenu.pSelectedWidget, Is.Null);
            Assert.That(mMenu._SelectionHighlight != null, "the highlight outlives its item");
        }
    }

    [Test]
    public void ClicksComeBeforeTheSelection()
    {
        Make(new MinMax());
        for (var i = 0; i < 3; i++)
            mMenu.AddWidget($"{i}");
        Ticks(2);
        Heard.Clear();
        Tap("1");
        Assert.That(Heard, Is.EqualTo(new[] { "click 1", "select 1" }));
        Assert.That(mMenu._SelectionHighlight!.Owner.Parent, Is.SameAs(Stage.Find("1")));
        // Without a pool, the request to destroy is passed on; a list with a pool ignores it and
        // takes the widget back.
        mMenu.RemoveWidget(mMenu.GetWidgetAt(1)!, destroy: true);
        using (Assert.EnterMultipleScope())
        {
            // The selection is cleared after the item has been removed, so its event comes last.
            Assert.That(Heard[^1], Is.EqualTo("select none"));
            Assert.That(mMenu._SelectionHighlight.Enabled, Is.False);
            Assert.That(Stage.Find("1"), Is.Null);
        }
    }

    [Test]
    public void AListThatIsFilledAnewByAClickSelectsNothing()
    {
        // The pool holds one widget, so "new" gets the very widget that "old" gave back. That
        // makes leftovers of the old item visible.
        Make(new MinMax(1, 3));
        var item = mMenu.AddWidget("old");
        item.pData = "old";
        item.pSprite = Library.Load<Sprite>("panel-blue");
        item.pText = "old";
        Assert.That(item.pSprite != null);
        Stage.FindFirst<Page>()!.Answer = () =>
        {
            mMenu.ClearChildren();
            mMenu.AddWidget("new");
        };
        Ticks(2);
        Heard.Clear();
        Tap("old");
        // Only "select new" is excluded, because clearing the list does raise "select none".
        Assert.That(Heard, Does.Contain("click old").And.No.Member("select new"));
        var fresh = Stage.Find("new")!.Get<UIWidget>()!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(fresh.pData, Is.Null, "nothing is left of the old one");
            Assert.That(fresh.pSprite, Is.Null);
            Assert.That(fresh.pText, Is.Empty);
        }
    }

    [Test]
    public void ItemsLoadAsTheyComeIntoView()
    {
        Make(new MinMax());
        for (var i = 0; i < 8; i++)
            mMenu.AddWidget($"{i}");
        Ticks(1);
        // An item counts as in view if its center is. The centers lie at 50, 150 and 250, and the
        // third is beyond the 240 of the view.
        Assert.That(Heard, Is.EqualTo(new[] { "load 0", "load 1" }));
        Heard.Clear();
        // Zero is the bottom end and 1 the top. Of 800, the view now shows 560 to 800, with the
        // centers of items 6 and 7 at 650 and 750.
        mMenu.pScrollRect!.Place = new Vector2(0, 0);
        Ticks(1);
        Assert.That(Heard, Is.EqualTo(new[] { "unload 0", "unload 1", "load 6", "load 7" }));
        // Index 8 is one past the last item; the scroll to item 3 that follows must still arrive.
        mMenu.ScrollItemToCenter(8);
        mMenu.ScrollItemToCenter(3);
        Ticks(70);
        Assert.That(
            mMenu.pScrollRect.ViewBounds.Center.Y
                - Stage.Find("3")!.Transform.Position.Y
                + mMenu.pScrollRect.Viewport!.Position.Y,
            Is.EqualTo(0).Within(.01f)
        );
    }

    /// <summary>
    /// Without a pool, ClearChildren ends the pull itself; with one, RemoveWidget does so as the
    /// pulled item goes back.
    /// </summary>
    [TestCase(0)]
    [TestCase(8)]
    public void AListThatIsFilledAnewWhileAFingerPullsItShowsItsFirstItem(int pool)
    {
        Make(new MinMax(pool, pool));
        for (var i = 0; i < 8; i++)
            mMenu.AddWidget($"{i}");
        Ticks(2);
        Press(Place("0"));
        Move(Place("0") + new Vector2(0, 300));
        mMenu.ClearChildren();
        mMenu.AddWidget("new");
        Lift();
        Ticks(60);
        var view = mMenu.pScrollRect!;
        Assert.That(view.ContentBounds.Top, Is.EqualTo(view.ViewBounds.Top).Within(.1f));
    }

    [Test]
    public void AListThatTakesNoTouchesWhenTheFingerLetsGoComesBackToItsPlace()
    {
        Make(new MinMax());
        for (var i = 0; i < 8; i++)
            mMenu.AddWidget($"{i}");
        Ticks(2);
        Press(Place("0"));
        Move(Place("0") - new Vector2(0, 300));
        // Disabled between the pull and the lift, so that the release reaches a list that isn't
        // interactive.
        mMenu.pState = WidgetState.DISABLED;
        Lift();
        mMenu.pState = WidgetState.INTERACTIVE;
        Ticks(60);
        Assert.That(mMenu.pScrollRect!.Place.Y, Is.EqualTo(1).Within(.001f));
    }

    [Test]
    public void AListThatIsFilledAnewAfterItWasScrolledBeginsAtItsFirstItem()
    {
        Make(new MinMax());
        var view = mMenu.pScrollRect!;
        view.VerticalBar = Shots.Put<Scrollbar>(mMenu.Owner, 90, 0, 10, 240);
        view.VerticalBar.Direction = ScrollbarDirection.BottomToTop;
        Fill();
        view.Place = new Vector2(0, .3f);
        Ticks(1);
        mMenu.ClearChildren();
        Fill();
        Assert.That(view.Place.Y, Is.EqualTo(1));

        void Fill()
        {
            for (var i = 0; i < 8; i++)
                mMenu.AddWidget($"{i}");
            Ticks(2);
        }
    }

    // Cells of 100 with gaps of 20, in two rows, in a view of 480.
    [TestCase(0, 1)]
    [TestCase(8, 1)]
    [TestCase(9, 2)]
    [TestCase(16, 2)]
    [TestCase(17, 3)]
    public void APageIsAsLargeAsTheView(int items, int pages)
    {
        var screen = Screen();
        var menu = Shots.Put<ScrollView>(screen, 0, 0, 480, 240, "Menu").Owner;
        var grid = Shots.Put<GridLayout>(menu, 0, 0, 480, 240, "Content");
        grid.Cell = new Vector2(100);
        grid.Spacing = new Vector2(20);
        grid.Rows = 2;
        menu.Get<ScrollView>()!.Content = grid.Owner.Rect;
        menu.Get<ScrollView>()!.Vertical = false;
        var flip = menu.Add<PageFlip>();
        var list = menu.Add<Menu>();
        list._ProxyTransform = grid.Owner.Rect;
        list._Template = Item();
        screen.Add<Page>();
        for (var i = 0; i < items; i++)
            list.AddWidget($"{i}");
        Assert.That(Heard, Is.Empty, "they load when they have their data");
        // A cell with its gap takes 120 by 120, so 480 by 240 holds 8 items: 9 items need a second
        // page and 17 a third. An empty list still counts one page.
        Assert.That((flip.pTotalPage, flip.pCurrentPage), Is.EqualTo((pages, 1)));
        // Half a page is rounded to the even page number.
        grid.Owner.Rect!.LocalPosition -= new Vector3(480 * 1.5f, 0, 0);
        // From the first page, 1.5 pages round to two pages on, which is page 3; with fewer pages,
        // the last one is the limit.
        flip.OnEndDrag(new PointerEvent());
        Ticks(40);
        Assert.That(flip.pCurrentPage, Is.EqualTo(pages));
        // Page 1 rests at 240, and each further page lies 480 to the left: page 3 is at 240 - 960
        // = -720.
        Assert.That(grid.Owner.Rect.AnchoredPosition.X, Is.EqualTo(240f - 480 * (pages - 1)));
    }

    private static SceneObject Screen()
    {
        var screen = Shots.Canvas().Owner;
        screen.Add<UIManager>();
        return screen;
    }

    private static UIWidget Item()
    {
        // The template stays inactive; the list activates the copies it makes.
        var item = new SceneObject("Item", rect: true) { Active = false };
        item.Add<NonDrawableGraphic>();
        item.Add<UIWidgetDraggable>();
        var widget = item.Add<UIWidget>();
        widget._Background = Shots.Put<Image>(item, 0, 0, 10, 10);
        widget._Text = Shots.Put<Text>(item, 0, 0, 10, 10);
        return widget;
    }

    private void Make(MinMax pool)
    {
        var screen = Screen();
        var view = Shots.Put<ScrollableRect>(screen, 100, 100, 100, 240, "Menu");
        // Inactive until the fields below are set, because the list initializes only once and then
        // reads the pool size, the proxy and the lazy loading flag.
        view.Owner.Active = false;
        var content = Shots.Put<RowLayout>(view.Owner, 0, 0, 100, 250, "Content");
        content.IsColumn = true;
        // With the pivot at the top, the content grows downwards as rows are added.
        content.Owner.Rect!.Pivot = new Vector2(0, 1);
        content.Owner.Rect.AnchoredPosition = Vector2.Zero;
        content.Owner.Add<SizeFitter>();
        view.Content = content.Owner.Rect;
        view.Viewport = (RectTransform)view.Transform;
        view.Horizontal = false;
        mMenu = view.Owner.Add<Menu>();
        mMenu._ProxyTransform = content.Owner.Rect;
        mMenu._Template = Item();
        mMenu._WidgetPoolCount = pool;
        mMenu._UpdateOnlyOnVisible = true;
        mMenu._SelectionHighlight = Shots.Put<Image>(view.Owner, 0, 0, 10, 10);
        view.Owner.Active = true;
        screen.Add<Page>();
        Ticks(1);
        Heard.Clear();
    }
}
