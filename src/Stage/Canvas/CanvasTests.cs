namespace Zidaz.Tests;

using static Finger;

/// <summary>Tests of canvas layout, scrolling, text layout and text fields, without comparing images.</summary>
public class CanvasTests
{
    private SceneObject mCanvas = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mCanvas = Shots.Canvas().Owner;
    }

    [Test]
    public void CanvasesFillTheScreen()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        mCanvas.Rect!.GetWorldCorners(corners);
        Assert.That((corners[0], corners[2]), Is.EqualTo((Vector3.Zero, new Vector3(1280, 720, 0))));
        mCanvas.Transform.Position = Vector3.Zero;
        Assert.That(mCanvas.Transform.Position, Is.EqualTo(new Vector3(640, 360, 0)));
        Assert.That(mCanvas.Rect.AnchoredPosition, Is.EqualTo(Vector2.Zero));

        var camera = new SceneObject("Camera").Add<Camera>();
        camera.IsOrthographic = true;
        camera.HalfHeight = 360;
        camera.Transform.Position = new Vector3(0, 0, -100);
        var canvas = mCanvas.Get<Canvas>()!;
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = camera;
        var child = Shots.Put<Image>(mCanvas, 0, 0, 100, 100);
        mCanvas.Rect.GetWorldCorners(corners);
        Assert.That(Vector3.Distance(corners[2], new Vector3(640, 360, 0)), Is.LessThan(.001f));
        Assert.That(Vector3.Distance(child.Transform.Position, new Vector3(-590, 310, 0)), Is.LessThan(.001f));

        camera.HalfHeight = 36;
        Stage.Tick();
        Assert.That(Vector3.Distance(child.Transform.Position, new Vector3(-59, 31, 0)), Is.LessThan(.001f));
        camera.Transform.Position = new Vector3(10, 0, -100);
        Assert.That(Vector3.Distance(child.Transform.Position, new Vector3(-49, 31, 0)), Is.LessThan(.001f), "at once");
    }

    [Test]
    public void WhatStandsBelowFollowsANewCanvas()
    {
        var top = new SceneObject("Top");
        // Its layout is still pending and runs in the middle of the change.
        var grid = new SceneObject("Grid", top, rect: true).Add<GridLayout>();
        top.Add<Canvas>();
        Assert.That(grid.Transform.Position, Is.EqualTo(new Vector3(640, 360, 0)));
    }

    [Test]
    public void OffsetsUndoANewPivot()
    {
        var rect = Shots.Put<Image>(mCanvas, 100, 50, 200, 80).Rect;
        rect.LocalScale = new Vector3(2, 2, 0);
        var low = rect.OffsetMin;
        var high = rect.OffsetMax;
        rect.Pivot = new Vector2(0, 1);
        Assert.That(rect.OffsetMin, Is.Not.EqualTo(low));
        rect.OffsetMin = low;
        rect.OffsetMax = high;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(rect.OffsetMin, Is.EqualTo(low));
            Assert.That(rect.OffsetMax, Is.EqualTo(high));
            Assert.That(rect.Size, Is.EqualTo(new Vector2(200, 80)));
            Assert.That(rect.ToLocal(rect.Position + new Vector3(20, 10, 0)), Is.EqualTo(new Vector3(10, 5, 0)));
        }
    }

    [Test]
    public void GroupsPlaceChildrenOnlyWhenSomethingChanged()
    {
        var grid = Shots.Put<GridLayout>(mCanvas, 0, 0, 320, 300);
        grid.Cell = new Vector2(100, 50);
        grid.Spacing = new Vector2(10, 10);
        var fitter = grid.Owner.Add<SizeFitter>();
        var items = Enumerable.Range(0, 4).Select(i => new SceneObject($"{i}", grid.Owner, rect: true).Rect!).ToArray();
        Assert.That(items[3].OffsetMin, Is.EqualTo(new Vector2(0, -110)));
        Assert.That(grid.Get<SizeFitter>()!.Owner.Rect!.Size, Is.EqualTo(new Vector2(320, 110)));

        Stage.Tick();
        items[0].AnchoredPosition = new Vector2(500, 0);
        items[1].Owner.Get<Transform>()!.LocalScale = new Vector3(2);
        Stage.Tick();
        Assert.That(items[0].AnchoredPosition.X, Is.EqualTo(500));
        items[1].Owner.Active = false;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(items[0].OffsetMin.X, Is.EqualTo(0f));
            Assert.That(items[2].OffsetMin.X, Is.EqualTo(110f));
            Assert.That(items[3].OffsetMin.X, Is.EqualTo(220f));
            Assert.That(grid.Owner.Rect!.Size.Y, Is.EqualTo(50));
        }
        fitter.Enabled = false;

        grid.Rows = 2;
        Assert.That(items[3].OffsetMin, Is.EqualTo(new Vector2(110, -50)));
    }

    [Test]
    public void ColumnsFollowTheirTexts()
    {
        var column = Shots.Put<RowLayout>(mCanvas, 0, 0, 300, 400);
        column.IsColumn = true;
        column.Stretch = true;
        column.Spacing = 5;
        var first = Shots.Write(column.Owner, "One line", 0, 0, 100, 30, 20);
        first.Owner.Add<SizeFitter>();
        var second = Shots.Write(column.Owner, "Next", 0, 0, 100, 30, 20).Rect;
        // A position that code sets in the same tick is overwritten by the layout.
        second.AnchoredPosition = Vector2.Zero;
        Stage.Tick();
        var before = second.OffsetMax.Y;
        first.Content = "Now it is a text that needs three lines, or perhaps even four of them.";
        Assert.That(second.OffsetMax.Y, Is.EqualTo(before - 2 * 20 * 1.22f).Within(.01f));
        Assert.That(second.Size.X, Is.EqualTo(300));
    }

    [Test]
    public void ListsScrollByDragWheelAndCode()
    {
        var (view, content) = List(1000);
        Assert.That(view.Place, Is.EqualTo(new Vector2(0, 1)));

        Drag(new Vector2(100, 500), new Vector2(100, 560));
        Assert.That(content.OffsetMax.Y, Is.EqualTo(60).Within(.01f));
        Inputs.ReportWheel(new Vector2(0, -1), new Vector2(100, 500));
        Stage.Tick();
        Assert.That(content.OffsetMax.Y, Is.EqualTo(100).Within(.01f));
        view.Place = new Vector2(0, -3);
        Assert.That((view.Place.Y, content.OffsetMax.Y), Is.EqualTo((0f, 700f)));

        // Elastic scrolling: the content can be dragged slightly beyond its end, and springs back.
        Drag(new Vector2(100, 500), new Vector2(100, 600), lift: false);
        Assert.That(content.OffsetMax.Y, Is.InRange(710, 780));
        Inputs.ReportTouch(1, TouchPhase.Ended, new Vector2(100, 600));
        Ticks(60);
        Assert.That(content.OffsetMax.Y, Is.EqualTo(700).Within(.01f));

        content.SizeDelta = new Vector2(200, 100);
        Stage.Tick();
        Assert.That((content.OffsetMax.Y, view.Place.Y), Is.EqualTo((0f, 1f)));
    }

    [Test]
    public void AThumbThatTremblesOnAListLeavesItToTheOtherHand()
    {
        var (_, content) = List(1000);
        Finger.Press(new Vector2(50, 450), 1);
        Finger.Move(new Vector2(50, 470), finger: 1);
        Finger.Press(new Vector2(100, 400), 2);
        Finger.Move(new Vector2(100, 500), finger: 2);
        var place = content.OffsetMax.Y;
        Finger.Move(new Vector2(50, 475), finger: 1);
        Assert.That(content.OffsetMax.Y, Is.EqualTo(place));
        Finger.Lift(1);
        Finger.Move(new Vector2(100, 520), finger: 2);
        Assert.That(content.OffsetMax.Y, Is.EqualTo(place + 20).Within(.01f));
    }

    [Test]
    public void FlungListsGlideAndMoveTheirBar()
    {
        var (view, content) = List(1500);
        var bar = Shots.Put<Scrollbar>(mCanvas, 220, 100, 20, 300);
        bar.Direction = ScrollbarDirection.BottomToTop;
        view.VerticalBar = bar;
        view.VerticalVisibility = ScrollbarVisibility.Hiding;
        bar.Thumb = Shots.Put<Image>(bar.Owner, 0, 0, 20, 20).Rect;
        view.HasInertia = true;
        Drag(new Vector2(100, 400), new Vector2(100, 600), ticks: 5);
        var lifted = content.OffsetMax.Y;
        Ticks(120);
        Assert.That(content.OffsetMax.Y, Is.GreaterThan(lifted + 50));
        Assert.That((bar.Value, bar.ThumbSize), Is.EqualTo((view.Place.Y, .2f)));
        bar.Value = .5f;
        Assert.That(view.Place.Y, Is.EqualTo(.5f).Within(.001f));
        content.SizeDelta = new Vector2(200, 200);
        Stage.Tick();
        Assert.That(bar.Owner.Active, Is.False);
    }

    [Test]
    public void FieldsAreEdited()
    {
        var field = Shots.Put<TextField>(mCanvas, 0, 0, 300, 40);
        field.Shown = Shots.Write(field.Owner, "", 10, 0, 280, 40, 24, TextAlignment.MiddleLeft);
        field.MostCharacters = 8;
        field.Check = (_, _, character) => char.IsDigit(character) ? '\0' : character;
        var heard = new List<string>();
        field.Changed += text => heard.Add($"changed {text}");
        field.Edited += text => heard.Add($"edited {text}");
        Stage.Tick();
        Assert.That(field.Owner.GetChild(0).Name, Is.EqualTo("Caret"));

        field.OnPointerClick(new PointerEvent());
        Type("A1nna");
        Press(KeyCode.Left, KeyCode.Left, KeyCode.Backspace);
        Type("i");
        Assert.That(field.Content, Is.EqualTo("Aina"));
        Inputs.ReportKey(KeyCode.LeftShift, true);
        Press(KeyCode.End);
        Type("ken");
        Press(KeyCode.Return);
        Assert.That(
            heard,
            Is.EqualTo(new[] { "changed Anna", "changed Ana", "changed Aina", "changed Aiken", "edited Aiken" })
        );

        // Characters beyond the maximum length are dropped.
        Inputs.ReportKey(KeyCode.LeftShift, false);
        field.OnPointerClick(new PointerEvent());
        Inputs.ReportKey(KeyCode.LeftControl, true);
        Press(KeyCode.A, KeyCode.C, KeyCode.End, KeyCode.V);
        Assert.That(field.Content, Is.EqualTo("Aiken"));
        Inputs.ReportKey(KeyCode.LeftControl, false);
        Press(KeyCode.End);
        Inputs.ReportKey(KeyCode.LeftControl, true);
        Press(KeyCode.V);
        Assert.That(field.Content, Is.EqualTo("AikenAik"));
        Inputs.ReportKey(KeyCode.LeftControl, false);
        field.Deselect();
        field.Content = "Aiken";

        heard.Clear();
        field.Content = "Aiken";
        field.Content = "Bo";
        Type("x");
        Assert.That(heard, Is.EqualTo(new[] { "changed Bo" }));
        field.OnPointerClick(new PointerEvent());
        Inputs.ReportTouch(1, TouchPhase.Began, new Vector2(900, 100));
        Stage.Tick();
        Assert.That((field.IsEditing, heard[^1]), Is.EqualTo((false, "edited Bo")));
    }

    [Test]
    public void TextBreaksAndFits()
    {
        var text = Shots.Write(mCanvas, "The <b>dog</b> runs home", 0, 0, 120, 60, 20, TextAlignment.UpperLeft);
        text.IsRich = true;
        Assert.That(Rows(text), Is.EqualTo("The dog|runs home"));
        text.Content = "<size=1>[CHILD_NAME] <c> [FF0000]a <i>b</b>";
        Assert.That(Rows(text), Is.EqualTo("[CHILD_NAME] <c> a b</b>"));
        text.Content = "Sun-and-moon-and-star";
        Assert.That(Rows(text), Is.EqualTo("Sun-and-|moon-and-|star"));
        text.Vertical = TextOverflow.Fit;
        text.Size = 45;
        Assert.That(Rows(text), Does.Not.Contain("|"));

        text.Content = "Fits well";
        text.BestFit = true;
        text.LargestSize = 100;
        Assert.That(text.Arranged.Rows, Has.Count.EqualTo(1).Or.Count.EqualTo(2));
        var wide = text.ShownSize;
        Assert.That(wide, Is.InRange(20, 30));
        text.Rect.SizeDelta *= 2;
        Assert.That(text.Arranged.Rows, Is.Not.Empty);
        Assert.That(text.ShownSize, Is.EqualTo(wide * 2).Within(1));
        text.SmallestSize = 60;
        text.Rect.SizeDelta = new Vector2(60, 400);
        text.Content = "a September 37-10 day";
        Assert.That(Rows(text), Is.EqualTo("a|September|37-10|day"), "words and sums stay whole");
        Assert.That(text.LeastWidth, Is.InRange(200, 400));

        // Kerning moves these two letters closer together.
        Font.Default.GetAdvance('A', 100, FontStyle.Normal, out var a);
        Font.Default.GetAdvance('V', 100, FontStyle.Normal, out var v);
        text.BestFit = false;
        text.Size = 100;
        text.Horizontal = TextOverflow.Overflow;
        text.Content = "AV";
        Assert.That(text.PreferredSize.X, Is.LessThan(a + v - 2));
        Assert.That(Font.Default.GetAdvance('語', 100, FontStyle.Normal, out _), Is.False);
    }

    [TestCase("Ann", 0)]
    [TestCase("Łucja Ğ Ω Ж Ђорђе", 0)]
    [TestCase("小明", 2)]
    [TestCase("سارة", 4)]
    [TestCase("🦊", 1)]
    public void LettersComeFromWhereverTheyAre(string name, int foreign)
    {
        var glyphs = new List<TextGlyph>();
        new RichText().Read(name, FontStyle.Normal, false, Font.Default, glyphs);
        var own = Font.Default.FaceOf(FontStyle.Normal);
        Assert.That(
            glyphs.Count(glyph => glyph.Character != ' ' && own.GlyphOf(char.ConvertToUtf32(name, glyph.Source)) == 0),
            Is.EqualTo(foreign)
        );
        foreach (var glyph in glyphs)
        {
            // A character that no installed font contains is shown as the empty box of the default font.
            Assert.That(glyph.Glyph != 0 || glyph.Face == own, glyph.ToString());
            Assert.That(glyph.Advance, Is.GreaterThan(0));
        }
        var text = Shots.Write(mCanvas, name, 0, 0, 400, 60);
        Assert.That(text.Arranged.Rows, Has.Count.EqualTo(1));
    }

    [TestCase("Hi علي!", "Hi \ufef2\ufee0\ufecb!")]
    [TestCase("مها 12 (ברק)", "(קרב) 12 \ufe8e\ufeec\ufee3")]
    public void SomeNamesRunFromTheRight(string name, string seen)
    {
        var glyphs = new List<TextGlyph>();
        new RichText().Read(name, FontStyle.Normal, false, Font.Default, glyphs);
        RightToLeft.Prepare(glyphs);
        RightToLeft.Order(glyphs, 0, glyphs.Count);
        Assert.That(
            glyphs.Select(glyph => glyph.Glyph),
            Is.EqualTo(glyphs.Select((glyph, i) => glyph.Face.GlyphOf(seen[i])))
        );
        var layout = Shots.Write(mCanvas, name, 0, 0, 600, 60).Arranged;
        Assert.That(
            layout.PositionOf(name.Length - 2, 28).X,
            name[0] == 'H' ? Is.GreaterThan(layout.PositionOf(0, 28).X) : Is.LessThan(layout.PositionOf(0, 28).X)
        );
    }

    [TestCase("<b>Tom</b>")]
    [TestCase("<color=red>[FF0000]Tom")]
    public void NamesKeepTheirBrackets(string name) =>
        Assert.That(Rows(Shots.Write(mCanvas, name, 0, 0, 600, 60)), Is.EqualTo(name));

    private sealed class Panel : Component
    {
        public string Word = "Mia";
        public int Taps;

        protected override void Update()
        {
            DeveloperView.Box("Options", new Rect(300, 10, 200, 80));
            DeveloperView.Label("Speed 1.5\nHeight 3");
            DeveloperView.BeginRow();
            if (DeveloperView.Button("Faster"))
                Taps++;
            if (DeveloperView.Button("Slower"))
                Taps += 100;
            DeveloperView.EndRow();
            Word = DeveloperView.Field(Word);
        }
    }

    [Test]
    public void DevelopersSeeAndTap()
    {
        var area = Shots.Put<PointerArea>(mCanvas, 0, 0, 1280, 720);
        var below = area.Owner.Add<TextField>();
        var panel = new SceneObject("Panel").Add<Panel>();
        Stage.Tick();
        Tap(20, 72);
        Assert.That((panel.Taps, below.IsEditing), Is.EqualTo((1, false)));
        Tap(20, 102);
        Type("!");
        Shots.Save("developers");
        Assert.That((panel.Word, panel.Taps), Is.EqualTo(("Mia!", 1)));
        Tap(700, 400);
        Assert.That(below.IsEditing);

        static void Tap(float x, float y)
        {
            Inputs.ReportTouch(1, TouchPhase.Began, new Vector2(x, 720 - y));
            Inputs.ReportTouch(1, TouchPhase.Ended, new Vector2(x, 720 - y));
            Stage.Tick();
            Stage.Tick();
        }
    }

    [Test]
    public void AFaultyAnswerKeepsNobodyFromHearing()
    {
        var bar = Shots.Put<Scrollbar>(mCanvas, 0, 0, 20, 100);
        var heard = 0f;
        bar.Changed += _ => throw new InvalidOperationException("on purpose");
        bar.Changed += value => heard = value;
        bar.Value = .5f;
        Assert.That(heard, Is.EqualTo(.5f));
    }

    [Test]
    public void WhatIsDestroyedIsNoLongerShown()
    {
        var texture = new Texture(4, 4);
        texture.Pixels.Fill(Color.Red);
        var image = Shots.Put<Image>(mCanvas, 0, 0, 100, 100);
        image.Sprite = Sprite.Create(texture, new Rect(0, 0, 4, 4), new Vector2(.5f));
        Shots.Put<Image>(mCanvas, 200, 0, 100, 100).Color = Color.Blue;
        for (var i = 0; i < 3; i++)
            Assert.That(Screen.Capture().GetPixel(50, 670), Is.EqualTo(Color.Red));
        StageObject.Destroy(texture);
        var picture = Screen.Capture();
        Assert.That((picture.GetPixel(50, 670), picture.GetPixel(250, 670)), Is.EqualTo((Color.Black, Color.Blue)));
    }

    private static string Rows(Text text)
    {
        var layout = text.Arranged;
        return string.Join('|', layout.Rows.Select(layout.Read));
    }

    private (ScrollView View, RectTransform Content) List(float height)
    {
        var view = Shots.Put<ScrollView>(mCanvas, 0, 100, 200, 300);
        view.Horizontal = false;
        view.HasInertia = false;
        view.Owner.Add<PointerArea>();
        var content = new SceneObject("Content", view.Owner, rect: true).Rect!;
        content.AnchorMin = new Vector2(0, 1);
        content.AnchorMax = new Vector2(0, 1);
        content.Pivot = new Vector2(0, 1);
        content.SizeDelta = new Vector2(200, height);
        content.AnchoredPosition = Vector2.Zero;
        view.Content = content;
        Stage.Tick();
        return (view, content);
    }

    private static void Drag(Vector2 from, Vector2 to, int ticks = 1, bool lift = true)
    {
        Inputs.ReportTouch(1, TouchPhase.Began, from);
        Stage.Tick();
        for (var i = 1; i <= ticks; i++)
        {
            Inputs.ReportTouch(1, TouchPhase.Moved, Vector2.Lerp(from, to, i / (float)ticks));
            Stage.Tick();
        }
        if (!lift)
            return;
        Inputs.ReportTouch(1, TouchPhase.Ended, to);
        Stage.Tick();
    }

    private static void Type(string text)
    {
        Inputs.ReportText(text);
        Stage.Tick();
    }

    private static void Press(params KeyCode[] keys)
    {
        foreach (var key in keys)
        {
            Inputs.ReportKey(key, true);
            Inputs.ReportKey(key, false);
        }
        Stage.Tick();
        Stage.Tick();
    }
}
