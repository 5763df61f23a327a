namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;

/// <summary>Plays the mini-game that new-game.cs creates, with the questions of a lesson.</summary>
public class NewGameTests
{
    private const string Name = "NAME";

    [Test]
    public void ANewGameCanJoinALesson([Values(Play.Right, Play.Wrong)] Play way)
    {
        var folder = Directory.CreateTempSubdirectory("games").FullName;
        var scene = Path.Combine(folder, Name, "scene.xml");
        Directory.CreateDirectory(Path.GetDirectoryName(scene)!);
        File.Copy(Path.Combine(ContentFolder.FindProject()!, "tools/Templates/Game/scene.xml.txt"), scene);
        var files = new SourceFolder(folder);
        // Closing it first makes sure that the library resets itself before this opens the scene.
        Library.Close(files);
        Stage.Resetting += Open;
        try
        {
            GamePlayer.Play(way, Name, Answer, lesson: "P-1-2-4");
        }
        finally
        {
            Stage.Resetting -= Open;
            Library.Close(files);
            Directory.Delete(folder, true);
        }

        void Open() => Library.Open(files);
    }

    private static bool Answer(HeadlessGame game, bool isRight)
    {
        if (Stage.FindFirst<MiniGameManager>() is not { pQuestion: { } question } manager)
            return false;
        if (
            SoundChannel.FindChannel(Speech.Pool, "VOChannel") is { pIsPlaying: true, pClip: { } clip }
            && clip.Name.StartsWith("find-", StringComparison.Ordinal)
        )
            Assert.That(
                clip,
                Is.AnyOf([.. MiniGameManager.GetPromptVOs(question.Parts)]),
                "the question on the screen"
            );
        if (manager.FindMove(isRight) is not { } move)
            return false;
        game.Tap(Finger.Place(move.What));
        return true;
    }
}
