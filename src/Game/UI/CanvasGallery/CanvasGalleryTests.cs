/*
 * Checks that each gallery scene loads without an error and isn't blank, by comparing two points
 * of its screenshot. A further test works the form scene through reported input and reads the
 * controls back. Input is reported first and ticks follow, because the controls are read after the
 * scene has had time to react.
 */
namespace Zidaz.Tests;

using Zidaz.Content;
using static Finger;

/// <summary>Renders scenes that show everything a canvas can draw, and saves a screenshot of each in artifacts/shots.</summary>
public class CanvasGalleryTests
{
    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        // Begin runs before each test, and TryAdd leaves an entry from an earlier one as it is.
        SourceFolder.Packers.TryAdd(".glb", ModelPacker.Pack);
    }

    // Two points of the screenshot that must differ in color.
    [TestCase("GalleryTexts", 300, 330, 640, 700)]
    [TestCase("GalleryImages", 500, 276, 700, 276)]
    [TestCase("GalleryMasks", 320, 260, 62, 62)]
    [TestCase("GalleryList", 250, 450, 165, 82)]
    [TestCase("GalleryForm", 640, 600, 1200, 600)]
    public void Opens(string scene, int x, int y, int otherX, int otherY)
    {
        var load = Stage.LoadScene(scene);
        Ticks(3);
        Assert.That(load.Error, Is.Null);
        var picture = Shots.Save(scene);
        // The cases count y from the opposite edge to GetPixel: in a picture of 720 rows, 330
        // becomes row 389.
        Assert.That(picture.GetPixel(x, 719 - y), Is.Not.EqualTo(picture.GetPixel(otherX, 719 - otherY)));
    }

    [Test]
    public void FormIsFilledIn()
    {
        Stage.LoadScene("GalleryForm");
        Ticks(3);
        var name = Stage.Find("Name")!.Get<TextField>()!;
        var secret = Stage.Find("Secret")!.Get<TextField>()!;
        Tap(new Vector2(800, 720 - 202));
        Inputs.ReportText(" Lou");
        Ticks(1);
        Inputs.ReportKey(KeyCode.LeftShift, true);
        // Shift stays held while Left is pressed once per letter of "Lou". The "n" that follows is
        // passed as the second argument and must leave Content unchanged.
        foreach (var _ in "Lou")
            Inputs.ReportKey(KeyCode.Left, true);
        Inputs.ReportText("", "n");
        Ticks(1);
        Shots.Save("GalleryFormEdited");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(name.Content, Is.EqualTo("Mia Lou"));
            Assert.That(name.IsEditing);
            Assert.That(secret.Shown!.Content, Is.EqualTo("••••••"));
        }

        Tap(new Vector2(570, 720 - 438));
        Assert.That((Stage.Find("Loudness")!.Get<Slider>()!.Value, name.IsEditing), Is.EqualTo((.25f, false)));
    }

    private static void Tap(Vector2 point)
    {
        Inputs.ReportTouch(1, TouchPhase.Began, point);
        Inputs.ReportTouch(1, TouchPhase.Ended, point);
        Ticks(2);
    }
}
