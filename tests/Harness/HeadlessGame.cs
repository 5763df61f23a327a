namespace Zidaz.Tests;

using DEZidaz.Pet;
using Zidaz.Program;
using Zidaz.Services;

/// <summary>Runs the whole game headless with its real home server, for tests that play it like a child.</summary>
internal sealed class HeadlessGame : IDisposable
{
    // Timeout of RunUntil, in seconds of game time.
    private const float Longest = 30;

    /// <summary>Limit for the game time of a test, in seconds. Stops tests that would run forever.</summary>
    private const float Endless = 12 * 3600;

    private (string Path, Vector2 Place) mTapped = ("", default);

    private HeadlessGame(GameHome home) => Home = home;

    public GameHome Home { get; }

    /// <summary>Checks what the game teaches while it is played.</summary>
    public Witness Witness { get; } = new();

    /// <summary>
    /// Starts the program from the beginning, or opens a level with a guest child. Pass the folder of an earlier run to continue it.
    /// </summary>
    public static HeadlessGame Start(
        string? level = null,
        string? folder = null,
        bool overHttp = false,
        DEZidaz.Grade grade = DEZidaz.Grade.Preschool
    )
    {
        Stage.Reset();
        ((DEZidaz.ProductSettingsZVQ)DEZidaz.ProductSettings.pInstance!).Become(grade);
        var game = new HeadlessGame(GameHome.Open(folder, ContentFolder.Path, overHttp));
        Program.Begin(level);
        if (level != null)
            game.RunUntil(
                () => Stage.Scene.Name == level && !DEZidaz.ResourceManager.pLevelLoading,
                $"the level {level}"
            );
        // The game's own errors are off by default, but belong in the log of a failed test.
        DEZidaz.ZVDebug.LogsErrors = true;
        return game;
    }

    public void StopServer() => Home.StopServer().Wait();

    public void RestartServer() => Home.RestartServer().Wait();

    /// <summary>Reads or changes the home server's database between two calls.</summary>
    public T Ask<T>(Func<Database, T> question)
    {
        var database = Home.Server.Result.Database;
        return database.RunInTransaction(() => question(database)).Result;
    }

    public void Run(float seconds)
    {
        Assert.That(Clock.Game, Is.LessThan(Endless), "it never ends");
        for (var left = (int)(seconds * Clock.Rate); left > 0; left--)
            Tick();
    }

    /// <summary>Runs the game until a condition is met. Fails after 30 seconds of game time.</summary>
    public void RunUntil(Func<bool> isSo, string what)
    {
        for (var left = (int)(Longest * Clock.Rate); left > 0; left--)
        {
            if (isSo())
                return;
            Tick();
        }
        var test = TestContext.CurrentContext.Test;
        var shot = string.Join(
            '-',
            $"failed-{test.ClassName!.Split('.')[^1]}-{test.Name}".Split(Path.GetInvalidFileNameChars())
        );
        Shots.Save(shot);
        Assert.Fail(
            $"{what} never came; {Stage.Scene.Name} is in artifacts/shots/{shot}.png\n{Home.Server.Exception?.Message}"
        );
    }

    /// <summary>Answers the questions that every new child is asked.</summary>
    public void TellWhatTheChildLikes()
    {
        foreach (var answer in new[] { "Answer1113", "Answer1121" })
        {
            Tap(answer);
            Tap("PfUIQuiz/Go");
        }
    }

    /// <summary>Gives the child its first pet, a little hopper.</summary>
    public void HatchAPet()
    {
        RunUntil(() => Stage.FindFirst<DEZidaz.CommonLevel>() is { pInitialized: true }, "the village");
        RaisedPetData.CreateNewPet(1, true, true, (_, made, _) => RaisedPetManager.pCurPetData = made, null);
        RunUntil(() => RaisedPetManager.pCurPetData != null, "the first pet");
        RaisedPetManager.pCurPetData!.HatchPet("RS_DATA/pets/PfHopperBaby", null, DEZidaz.Gender.Male);
    }

    /// <summary>Waits for the opening film. In a new family, the note for the grown-up comes first and is closed.</summary>
    public void AwaitTheOpening()
    {
        RunUntil(() => Stage.Find("PfUIGrownUpInfo") != null || IsOpening(), "the first page or film");
        if (!IsOpening())
            Tap("PfUIGrownUpInfo/Panel/BtnLetsGo");
        RunUntil(IsOpening, "the film that opens the story");

        static bool IsOpening() => Stage.FindFirst<DEZidaz.Cutscene.CutsceneManager>() is { pIsCutSceneActive: true };
    }

    /// <summary>Skips the opening film with a tap.</summary>
    public void SkipTheOpening()
    {
        AwaitTheOpening();
        Tap("PfOpening/Skipping/Skip");
    }

    /// <summary>
    /// Waits until an active object exists, then taps its middle after the reaction time of a quick child. That is longer if it has appeared
    /// under the finger.
    /// </summary>
    public void Tap(string path)
    {
        RunUntil(() => Stage.Find(path) != null, path);
        Run(path != mTapped.Path && Vector2.Distance(Finger.Place(path), mTapped.Place) < 50 ? .4f : .1f);
        mTapped = (path, Finger.Place(path));
        Tap(mTapped.Place);
    }

    public void Tap(Vector2 point)
    {
        Witness.Touch(point);
        Finger.Press(point);
        Run(.1f);
        Finger.Lift();
        Run(.1f);
    }

    public void Drag(Vector2 from, Vector2 to, float seconds = .4f)
    {
        Witness.Touch(from, to);
        Finger.Press(from);
        Finger.Move(to, Math.Max((int)(seconds * Clock.Rate), 2));
        Finger.Lift();
        Run(.1f);
    }

    public void Type(string text)
    {
        foreach (var letter in text)
        {
            Inputs.ReportText(letter.ToString());
            Stage.Tick();
        }
    }

    public void Dispose()
    {
        Stage.Quit();
        Run(.1f);
        StoredSettings.Save();
        Home.DisposeAsync().AsTask().Wait();
        Stage.Reset();
    }

    private void Tick()
    {
        Stage.Tick();
        Witness.Listen();
    }
}
