/*
 * Sends four choices through PhotoManager by way of a substituted PictureChooser.Open: the same
 * picture twice, then null, then a path with no file behind it. Handlers on PhotoManager's static
 * events record the outcomes, and ticking the stage carries a choice to its end before the next
 * one is made. The stored full and small pictures are checked last.
 */
namespace Zidaz.Tests;

using DEZidaz;

public class PhotoTests
{
    [Test]
    public void AChosenPictureIsKeptWithASmallOne()
    {
        Stage.Reset();
        var album = Path.Combine(Path.GetTempPath(), $"album-{System.Environment.ProcessId}.png");
        var original = new Texture(1000, 750);
        for (var x = 0; x < 1000; x++)
        for (var y = 0; y < 750; y++)
            original.SetPixel(x, y, new Color(x / 1000f, y / 750f, .5f));
        original.Apply();
        File.WriteAllBytes(album, original.EncodePng());
        new SceneObject("Photos").Add<PhotoManager>();
        var kept = new List<string>();
        var cancelled = 0;
        PhotoManager.cameraTextureLoaded += (name, _) => kept.Add(name);
        PhotoManager.cameraCancelled += () => cancelled++;
        try
        {
            foreach (var choice in new[] { album, album, null, album + ".gone" })
            {
                PictureChooser.Open = chosen => chosen(choice);
                // Both outcomes raise this sum, so the wait below ends on a kept picture as well
                // as on a cancelled one, or gives up after 30,000 ticks.
                var before = kept.Count + cancelled;
                Assert.That(PhotoManager.OpenCameraView());
                for (var left = 30_000; left > 0 && kept.Count + cancelled == before; left--, Thread.Sleep(1))
                    Stage.Tick();
            }
        }
        finally
        {
            PictureChooser.Open = null;
        }
        using (Assert.EnterMultipleScope())
        {
            Assert.That(cancelled, Is.EqualTo(2));
            Assert.That(kept.Distinct().Count(), Is.EqualTo(2));
            Assert.That(File.Exists(album));
            // Two kept pictures make four files, since a thumbnail lies beside the full picture
            // under a name that differs in one word.
            Assert.That(Files.List("/data", "CameraTex*.png").Length, Is.EqualTo(4));
        }
        var small = Texture.Decode("small", Files.ReadBytes(kept[0].Replace("FullScreen", "Thumbnail")))!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(small.Width, Is.EqualTo(249));
            Assert.That(small.Height, Is.EqualTo(189));
            Assert.That(small.GetPixel(0, 0), Is.EqualTo(original.GetPixel(0, 0)));
        }
        File.Delete(album);
    }
}
