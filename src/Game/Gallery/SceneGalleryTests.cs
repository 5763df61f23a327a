namespace Zidaz.Tests;

using static Finger;

/// <summary>Opens every scene of the gallery and checks that it shows something. The screenshots are saved in artifacts/shots.</summary>
public class SceneGalleryTests
{
    private static readonly string Folder = Path.Combine(ContentFolder.FindProject()!, "src/Game/Gallery");

    private static IEnumerable<string> Scenes =>
        Directory.GetFiles(Folder, "Gallery*.xml").Select(file => Path.GetFileNameWithoutExtension(file)).Order();

    [TestCaseSource(nameof(Scenes))]
    public void EverySceneShowsItself(string scene)
    {
        Stage.Reset();
        using var window = Shots.OpenWindow();
        var faults = new List<string>();
        void Listen(LogEntry entry) => faults.AddRange(entry.Kind is LogKind.Log ? [] : [entry.Text]);
        Log.Written += Listen;
        try
        {
            var load = Stage.LoadScene(scene);
            // The scene is loaded on another thread, and no display slows this loop down.
            for (; !load.IsDone; Thread.Sleep(1))
                Stage.Tick();
            // Half a second, so that bursts of particles are still visible.
            Ticks(Clock.Rate / 2);
            var picture = Shots.Save(scene);
            Assert.That(faults, Is.Empty);
            Assert.That(picture.Pixels.ToArray().Distinct().Count(), Is.GreaterThan(1000), "colours");
        }
        finally
        {
            Log.Written -= Listen;
        }
    }
}
