namespace Zidaz.Tests;

using static Finger;

/// <summary>Every scene of the gallery opens and shows something; the pictures lie in artifacts/shots.</summary>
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
            // It is read in the background, while this loop has no display to wait for.
            for (; !load.IsDone; Thread.Sleep(1))
                Stage.Tick();
            // Bursts of particles are still in flight.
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
