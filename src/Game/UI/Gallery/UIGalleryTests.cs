namespace Zidaz.Tests;

/// <summary>The gallery, driven as a child does.</summary>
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
    public void Try()
    {
        Press(Place("BtnNext"));
        Ticks(20);
        Shots.Save("t-pressed");
        Release();
        Press(new Vector2(1100, 680));
        Move(new Vector2(600, 300), 5);
        Move(Place("BtnHome"), 5);
        Ticks(90);
        Shots.Save("t-tooltip");
        Release();
        Tap("TabLists");
        Tap("cat");
        Ticks(30);
        Shots.Save("t-cards");
        Press(new Vector2(1000, 300));
        Move(new Vector2(700, 300), 20);
        Shots.Save("t-cards-drag");
        Release();
        Ticks(40);
        Shots.Save("t-cards-2");
        Press(new Vector2(300, 300));
        Move(new Vector2(300, 600), 10);
        Release();
        Ticks(20);
        Tap(new Vector2(300, 300));
        Ticks(60);
        Shots.Save("t-list");
    }

    [Test]
    public void Try2()
    {
        Tap("TabFields");
        Tap("TxtName");
        foreach (var c in "Mia7") { Inputs.ReportText(c.ToString()); Ticks(2); }
        Inputs.ReportKey(KeyCode.Tab, true); Ticks(2); Inputs.ReportKey(KeyCode.Tab, false); Ticks(2);
        foreach (var c in "0655") { Inputs.ReportText(c.ToString()); Ticks(2); }
        Shots.Save("t-fields");
        Tap("Display");
        Ticks(20);
        Shots.Save("t-drop");
        Tap("dog");
        Ticks(20);
        Shots.Save("t-dropped");
        Tap("TabTiles");
        var tile = Stage.Everything().First(o => o.Name == "a" && o.Tag == "Tile").Transform.Position;
        Press(new Vector2(tile.X, tile.Y));
        Move(new Vector2(500, 400), 10);
        Shots.Save("t-drag");
        Move(new Vector2(320, 500), 10);
        Release();
        Ticks(40);
        Shots.Save("t-dropped-tile");
    }

    [Test]
    public void Try3()
    {
        Tap("TabShow");
        Tap("Dot2");
        Tap("BtnAsk");
        Ticks(20);
        Shots.Save("t-dialog");
        Tap("BtnYes");
        Ticks(20);
        Shots.Save("t-dialog-2");
        Inputs.ReportKey(KeyCode.Escape, true); Ticks(2); Inputs.ReportKey(KeyCode.Escape, false); Ticks(4);
        Shots.Save("t-dialog-3");
        Tap("BtnCredits");
        Ticks(420);
        Shots.Save("t-credits");
        Inputs.ReportKey(KeyCode.Escape, true); Ticks(2); Inputs.ReportKey(KeyCode.Escape, false); Ticks(4);
        Shots.Save("t-credits-2");
    }

    [Test]
    public void Perf()
    {
        Tap("TabLists");
        Ticks(60);
        var watch = System.Diagnostics.Stopwatch.StartNew();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        Ticks(300);
        Console.WriteLine($"idle {watch.Elapsed.TotalMilliseconds / 300:0.000} ms {(GC.GetAllocatedBytesForCurrentThread() - bytes) / 300} B");
        Press(new Vector2(300, 100));
        Move(new Vector2(300, 150), 10);
        watch.Restart();
        bytes = GC.GetAllocatedBytesForCurrentThread();
        Move(new Vector2(300, 600), 300);
        Console.WriteLine($"drag {watch.Elapsed.TotalMilliseconds / 300:0.000} ms {(GC.GetAllocatedBytesForCurrentThread() - bytes) / 300} B");
        Release();
        watch.Restart();
        for (var i = 0; i < 30; i++) { Screen.Capture(); }
        Console.WriteLine($"picture {watch.Elapsed.TotalMilliseconds / 30:0.000} ms");
    }

    private static Vector2 mFinger;

    private static Vector2 Place(string name)
    {
        var place = Stage.Find(name)!.Transform.Position;
        return new Vector2(place.X, place.Y);
    }

    private static void Tap(string name) => Tap(Place(name));

    private static void Tap(Vector2 place)
    {
        Press(place);
        Ticks(4);
        Release();
    }

    private static void Press(Vector2 place)
    {
        Inputs.ReportTouch(0, TouchPhase.Began, mFinger = place);
        Ticks(1);
    }

    private static void Move(Vector2 place, int steps)
    {
        var from = mFinger;
        for (var i = 1; i <= steps; i++)
        {
            Inputs.ReportTouch(0, TouchPhase.Moved, mFinger = Vector2.Lerp(from, place, i / (float)steps));
            Ticks(1);
        }
    }

    private static void Release()
    {
        Inputs.ReportTouch(0, TouchPhase.Ended, mFinger);
        Ticks(2);
    }

    private static void Ticks(int count)
    {
        for (var i = 0; i < count; i++) Stage.Tick();
    }
}
