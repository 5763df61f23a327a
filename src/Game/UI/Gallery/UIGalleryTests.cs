namespace Zidaz.Tests;

/// <summary>The gallery, driven as a child does.</summary>
public class UIGalleryTests
{
    [Test]
    public void Pages()
    {
        Stage.Reset();
        var load = Stage.LoadScene("Gallery");
        Ticks(3);
        Assert.That(load.Error, Is.Null);
        foreach (var tab in new[] { "TabButtons", "TabLists", "TabFields", "TabTiles", "TabShow" })
        {
            Tap(tab);
            Ticks(30);
            Shots.Save("ui-" + tab);
        }
    }

    private static void Tap(string name) => Tap(Stage.Find(name)!.Transform.Position);

    private static void Tap(Vector3 place)
    {
        var point = new Vector2(place.X, place.Y);
        Inputs.ReportTouch(0, TouchPhase.Began, point);
        Ticks(4);
        Inputs.ReportTouch(0, TouchPhase.Ended, point);
        Ticks(2);
    }

    private static void Ticks(int count)
    {
        for (var i = 0; i < count; i++) Stage.Tick();
    }
}
