namespace Zidaz.Tests;

using DEZidaz;

public class FilmsTests
{
    private static IEnumerable<string> Films =>
        Directory
            .GetFiles(Path.Combine(ContentFolder.FindProject()!, "src/Games/Films"), "Film*Timeline.xml")
            .Select(file => Path.GetFileName(file)[..^"Timeline.xml".Length]);

    [Test]
    public void EveryChildSeesTheEnd([Values] Play way) => GamePlayer.Play(way, "Films", (_, _) => true);

    [Test]
    public void OlderChildrenHaveFilmsToo() => GamePlayer.Play(Play.Right, "Films", (_, _) => true, Grade.Second);

    [Test]
    public void EveryFilmShowsSomethingElseWithEachLine([ValueSource(nameof(Films))] string film)
    {
        Stage.Reset();
        new SceneObject("Eye").Add<Camera>().IsMain = true;
        var screen = new SceneObject("Canvas", rect: true);
        screen.Add<Canvas>();
        var picture = new SceneObject("Picture", screen, rect: true).Add<RawImage>();
        picture.Rect.SizeDelta = new Vector2(Screen.Width, Screen.Height);
        var player = new SceneObject("Film").Add<FilmPlayer>();
        player.Address = $"films/{film}.play";
        player.Image = picture;
        player.Prepare();
        Stage.Tick();
        var looks = new HashSet<int>();
        var lines = Library.Load<Timeline>(film + "Timeline")!.Active;
        foreach (var line in lines)
        {
            player.Time = line.From + (line.To - line.From) * .8f;
            Stage.Tick();
            Stage.FindAll<Camera>().Find(camera => camera.Target != null)!.Draw();
            looks.Add(
                string.Join(' ', Shots.Save($"{film}-{looks.Count}").Pixels.ToArray().Where((_, i) => i % 997 == 0))
                    .GetHashCode()
            );
        }
        Assert.That(looks, Has.Count.EqualTo(lines.Count));
    }

    /// <summary>Scenes find pictures by name alone, and a tool of the same name once stood in for the paintbrush.</summary>
    [Test]
    public void OnlyAWordsOwnPictureHasItsName()
    {
        var project = ContentFolder.FindProject()!;
        var words = Directory
            .GetFiles(Path.Combine(project, "content/pictures/words"), "*.png")
            .Select(Path.GetFileNameWithoutExtension);
        var others = Directory
            .GetFiles(Path.Combine(project, "src"), "*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) is ".png" or ".svg")
            .Select(Path.GetFileNameWithoutExtension);
        Assert.That(words.Intersect(others), Is.Empty);
    }
}
