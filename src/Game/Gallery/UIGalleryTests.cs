namespace Zidaz.Tests;

using DEZidaz;
using static Zidaz.Tests.Finger;

/// <summary>
/// Tests all widgets of the gallery as a child would use them. The screenshots are saved in artifacts/shots, to be checked by eye.
/// </summary>
public class UIGalleryTests
{
    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        var load = Stage.LoadScene("Gallery");
        Ticks(3);
        Assert.That(load.Error, Is.Null);
    }

    [Test]
    public void ButtonsAnswer()
    {
        var page = Get<UIGalleryButtons>("Buttons");
        var face = Get<Image>("BtnNext/Face");
        Press(Place("BtnNext"));
        Ticks(12);
        Assert.That((face.Sprite!.Name, face.Rect.LocalScale.X), Is.EqualTo(("button-round-green-pressed", .9f)));
        Lift();
        Ticks(12);
        Assert.That((face.Sprite.Name, face.Rect.LocalScale.X), Is.EqualTo(("button-round-green", 1f)));

        // A tab is released and selected at the same time. It must still return to its size.
        Tap("Sad");
        Ticks(12);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Get<Image>("Sad/Face").Sprite!.Name, Is.EqualTo("button-square-yellow"));
            Assert.That(Get<Image>("Sad/Face").Rect.LocalScale.X, Is.EqualTo(1f));
            Assert.That(page.GetCheckedToggleButtonInGroup("Moods")!.Name, Is.EqualTo("Sad"));
        }

        var star = Get<Image>("Star/Picture");
        var ended = -1;
        page.pEventReceiver.OnAnimEnd += (widget, anim) => ended = anim;
        for (var i = 0; i < 4; i++)
            Tap("BtnMore");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Get<UIProgressBar>("Bar").pProgress, Is.EqualTo(1f));
            Assert.That(Get<UIWidget>("BtnMore").pState, Is.EqualTo(WidgetState.DISABLED));
            Assert.That((star.Sprite!.Name, ended), Is.EqualTo(("icon-star-empty", -1)));
        }
        Tap("SwitchAll");
        Ticks(50);
        Assert.That((star.Sprite.Name, ended), Is.EqualTo(("icon-star", 0)), "it flashes twice");
        Shots.Save("ui-buttons");
        Assert.That(Get<Image>("BtnHome/Face").Sprite!.Name, Is.EqualTo("button-round-disabled"));
    }

    [Test]
    public void EffectsReturnToWhereTheyBegan()
    {
        var star = Get<UIWidget>("Star");
        var picture = Get<Image>("Star/Picture");
        star.FillAllEffectReferences();
        var set = star._PressEffects;
        var home = picture.Rect.LocalPosition;
        set._PositionEffect._UseEffect = true;
        set._PositionEffect._ApplyTo[0]._Offset = new Vector3(0, 30, 0);
        foreach (var (effect, place) in new[] { (set, new Vector3(0, 30, 0)), (null, home) })
        {
            star.ApplyEffect(effect);
            Ticks(10);
            Assert.That(picture.Rect.LocalPosition, Is.EqualTo(place));
        }

        // Used on its own, an effect starts from the current position of the graphic, and scales are relative.
        picture.Rect.LocalScale = new Vector3(2, 2, 1);
        foreach (var (isOn, height, size) in new[] { (true, home.Y + 30, 3f), (false, home.Y, 2f) })
        {
            set._PositionEffect.ShowEffect(isOn);
            set._ScaleEffect.ShowEffect(isOn);
            Ticks(10);
            Assert.That((picture.Rect.LocalPosition.Y, picture.Rect.LocalScale.X), Is.EqualTo((height, size)));
        }
    }

    [Test]
    public void TooltipsComeToAFingerThatRests()
    {
        var bubble = Get<Image>("Bubble");
        Press(new Vector2(1100, 690));
        Move(Place("BtnHome"));
        Assert.That(bubble.Enabled, Is.False);
        Ticks(80);
        Shots.Save("ui-tooltip");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(bubble.Enabled);
            Assert.That(Get<Text>("Bubble/Label").Content, Is.EqualTo("Home"));
            Assert.That(bubble.Color.A, Is.EqualTo(1f));
            Assert.That(bubble.Transform.Position.Y, Is.EqualTo(Place("BtnHome").Y - 76));
        }
        Move(new Vector2(1100, 690));
        Assert.That(bubble.Enabled, Is.False);
    }

    [Test]
    public void ListsScrollAndTurnPages()
    {
        Tap("TabLists");
        var list = Get<UIMenu>("Lists/List");
        var cards = Get<PageFlip>("Cards");
        Tap("Row2");
        Assert.That(list.pSelectedWidget!.Name, Is.EqualTo("Row2"));
        Assert.That(Get<Text>("Chosen/Words").Content, Is.EqualTo("Here is the boat."));

        Press(new Vector2(300, 200));
        Move(new Vector2(300, 500));
        var place = list.pScrollRect!.Place.Y;
        Lift();
        Assert.That(list.pScrollRect.Place.Y, Is.LessThan(place), "it glides on");
        Press(new Vector2(300, 200));
        place = list.pScrollRect.Place.Y;
        Ticks(5);
        Assert.That(list.pScrollRect.Place.Y, Is.EqualTo(place), "a finger holds it");
        Move(new Vector2(300, 220), 2);
        Lift();

        Press(Place("hat") with { X = 1100 });
        Move(Place("hat") with { X = 700 });
        Lift();
        Assert.That((cards.pCurrentPage, cards.pTotalPage), Is.EqualTo((2, 3)));
        Tap("BtnNext");
        Tap("Cards/BtnNext");
        Ticks(40);
        Shots.Save("ui-lists");
        Assert.That((cards.pCurrentPage, Get<UIWidget>("Cards/BtnNext").pState), Is.EqualTo((3, WidgetState.DISABLED)));
    }

    [Test]
    public void FieldsTakeWhatFits()
    {
        Tap("TabFields");
        Tap("TxtName");
        Write("mMia7");
        Strike(KeyCode.Tab);
        Write("0655");
        Assert.That((Get<UIEditBox>("TxtName").pText, Get<UIEditBox>("TxtAge").pText), Is.EqualTo(("Mia", "65")));
        Assert.That(Get<Text>("Greeting/Words").Content, Is.EqualTo("Hello, Mia! You are 65."));

        var pet = Get<UIDropDown>("Pet");
        Tap("Pet/Display");
        Ticks(5);
        Shots.Save("ui-fields");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(pet.pIsDropped);
            Assert.That(pet.pCanvas!.HasOwnOrder);
            Assert.That(pet.pCanvas.Order, Is.EqualTo(15000));
        }
        Tap(new Vector2(1200, 30));
        Assert.That((pet.pIsDropped, pet.pCanvas.HasOwnOrder), Is.EqualTo((false, false)));
        var hasLeft = false;
        pet.pParentUI!._BackButton = Get<UIButton>("TabFields");
        pet.pParentUI.pEventReceiver.OnClick += (widget, _) => hasLeft |= widget == pet.pParentUI._BackButton;
        Tap("Pet/Display");
        Strike(KeyCode.Escape);
        Assert.That((pet.pIsDropped, hasLeft), Is.EqualTo((false, false)), "only the list is left");
        Strike(KeyCode.Escape);
        Assert.That(hasLeft);
        Tap("Pet/Display");
        Tap("Pet/List/Viewport/Content/dog");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(pet.pIsDropped, Is.False);
            Assert.That(pet._DisplayWidget!.pText, Is.EqualTo("dog"));
            Assert.That(Get<Image>("PetPicture/Picture").Sprite!.Name, Is.EqualTo("dog"));
        }
    }

    [Test]
    public void TilesRestOnTheirLettersOnly()
    {
        Tap("TabTiles");
        var apple = Tile('A');
        var home = Tile('A').Transform.Position;
        var a = Stage.Find("Tiles/A")!.Transform.Position;
        var b = Stage.Find("Tiles/B")!.Transform.Position;
        Carry(apple, b);
        Assert.That(apple.Transform.Position, Is.EqualTo(home));
        Carry(apple, a);
        Assert.That(Vector3.Distance(apple.Transform.Position, a), Is.LessThan(50));
        Shots.Save("ui-tiles");

        // A dialog ends the drag.
        var dog = Tile('D');
        Press(new Vector2(dog.Transform.Position.X, dog.Transform.Position.Y));
        Move(new Vector2(700, 400));
        GameUtilities.DisplayGenericDB("PfUIGenericDB", "Stop", null, null, "Go", "", "", "", true);
        Ticks(2);
        Assert.That(dog.Get<UIWidget>()!.pIsAttachedToPointer, Is.False);
    }

    [Test]
    public void AGridKeepsThePlaceOfADraggedTile()
    {
        Tap("TabTiles");
        var tray = Stage.Find("Tray")!;
        tray.Add<GridLayout>();
        Ticks(1);
        var tile = tray.GetChild(1);
        var places = Places();
        var home = Vector3.Zero;
        Get<UIWidgetDragDropController>("Tiles").OnWidgetDropped += (_, _, from) => home = from;
        Press(new Vector2(tile.Transform.Position.X, tile.Transform.Position.Y));
        Move(new Vector2(700, 400));
        Assert.That(Places().Intersect(places).Count(), Is.EqualTo(3));
        Lift();
        Assert.That((home, tray.GetChild(1)), Is.EqualTo((places[1], tile)));

        Vector3[] Places() => [.. tray.Children.Select(child => child.Transform.LocalPosition)];
    }

    [Test]
    public void DialogsStandAboveDialogs()
    {
        Tap("TabShow");
        Tap("Dot2");
        Assert.That(Stage.Find("Lighthouse") != null);
        Assert.That(Stage.Find("Harbour") == null);
        Ticks(305);
        Assert.That(Stage.Find("Welcome") != null, "the next slide comes by itself");

        var heard = new List<string>();
        var dialog = GameUtilities.DisplayGenericDB(
            "PfUIGenericDB",
            "Shall the rabbit hop?",
            "A question",
            null,
            "",
            "Hop",
            "Stay",
            "",
            true
        )!;
        dialog.OnMessageReceived += message => heard.Add($"{message} {dialog != null}");
        Ticks(20);
        Shots.Save("ui-dialog");
        Tap("BtnCredits");
        Assert.That(UI._GlobalExclusiveUI, Is.EqualTo(dialog));
        Assert.That(Stage.Count<UIGenericDB>(), Is.EqualTo(1), "it covers what lies below");

        var above = GameUtilities.DisplayGenericDB("PfUIGenericDB", "Hop!", null, null, "OK", "", "", "", true)!;
        Ticks(2);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(above.pCanvas!.Order - dialog.pCanvas!.Order, Is.EqualTo(1));
            Assert.That(above._TxtTitle!.pVisible, Is.False);
            Assert.That(dialog._TxtTitle!.pVisible);
        }
        Strike(KeyCode.Escape);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(above == null, "the back key meets the one in front");
            Assert.That(dialog != null);
            Assert.That(heard, Is.Empty);
        }
        Strike(KeyCode.Escape);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(dialog == null);
            Assert.That(UI._GlobalExclusiveUI, Is.Null);
            Assert.That(heard, Is.EqualTo(new[] { "Stay True" }));
        }
    }

    [Test]
    public void CreditsRollWithoutEnd()
    {
        var credits = Library.Load<Template>("PfUICredits")!.Copy().Get<UICreditsScroll>()!;
        Ticks(1);
        credits.Build(
            File.ReadAllText(Path.Combine(ContentFolder.FindProject()!, "content/delivery/data/Credits.xml"))
        );
        var anchor = credits._AnchorObject!;
        Assert.That(anchor.GetChild(0).Get<UIWidget>()!.pText, Is.EqualTo("Zidaz"));
        Ticks(420);
        Shots.Save("ui-credits");
        Assert.That(anchor.Transform.LocalPosition.Y, Is.EqualTo(420));
        Ticks((int)(credits._NextLineOffset * anchor.ChildCount + credits._ResetOffset) - 420 + 1);
        Assert.That(anchor.Transform.LocalPosition.Y, Is.EqualTo(credits._TextStartOffset));
        Strike(KeyCode.Escape);
        Assert.That(credits == null);
    }

    private static T Get<T>(string path)
        where T : class => Stage.Find(path)!.Get<T>()!;

    private static SceneObject Tile(char letter) =>
        Stage.FindAllByTag("Tile").Find(tile => ((PictureWord)tile.Get<UIWidget>()!.pData!).Letter == letter)!;

    private static void Carry(SceneObject tile, Vector3 to)
    {
        Press(new Vector2(tile.Transform.Position.X, tile.Transform.Position.Y));
        Move(new Vector2(to.X, to.Y));
        Lift();
        Ticks(30);
    }

    private static void Write(string text)
    {
        foreach (var letter in text)
        {
            Inputs.ReportText(letter.ToString());
            Ticks(1);
        }
    }
}
