namespace Zidaz.Tests;

using DEZidaz;

public class IconMakerTests
{
    private const string Folder = "/data/zzCommon/IconMaker/Exported Icons";

    [Test]
    public void EachThingBecomesAPicture()
    {
        Stage.Reset();
        using var window = Shots.OpenWindow();
        var load = Stage.LoadScene("GalleryIcons");
        for (; !load.IsDone; Thread.Sleep(1))
            Stage.Tick();
        var maker = Stage.FindFirst<IconMaker>()!;
        maker._UseAlphaTweak = true;
        Stage.Tick();
        Finger.Ticks(1);
        Inputs.ReportKey(KeyCode.Space, true);
        for (var left = 20 * Clock.Rate; left > 0 && !Files.Exists(Folder + "/cake.png"); left--)
            Stage.Tick();
        Finger.Ticks(5);
        Assert.That(
            Files.List(Folder).Select(Path.GetFileNameWithoutExtension),
            Is.EquivalentTo(new[] { "Hopper", "Tree", "Shop", "kit-signpost", "child-girl", "cake" })
        );
        var icon = Read("cake");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(icon.Width, Is.EqualTo(256));
            Assert.That(Clock.Scale, Is.EqualTo(1f));
            Assert.That(Stage.Find("cake")!.Transform.Position.X, Is.EqualTo(-1000f));
            Assert.That(icon.GetPixel(128, 128).A, Is.EqualTo(.8f).Within(.01f), "the tweaked alpha");
            Assert.That(icon.GetPixel(128, 128), Is.Not.EqualTo(icon.GetPixel(2, 2)), "the cake before its ground");
            foreach (var first in new[] { "Hopper", "Tree" })
                Assert.That(Read(first).GetPixel(253, 128), Is.EqualTo(icon.GetPixel(2, 2)), $"only the {first}");
        }

        static Texture Read(string name) => Texture.Decode(name, Files.ReadBytes($"{Folder}/{name}.png"))!;
    }
}
