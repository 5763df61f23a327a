/*
 * Checks shared mechanisms, partly on a bare stage that is advanced by ticks and partly in a whole
 * headless game. Tests on the bare stage call Stage.Reset first, so that objects and static state
 * of earlier tests don't interfere. Keeper and Step are small components made for the tests, and
 * Trace draws a finger's path for the console test.
 */
namespace Zidaz.Tests;

using DEZidaz;
using static Zidaz.Tests.Finger;

/// <summary>Basics of all screens and games: singletons, timers, developer console, localization, start of a level.</summary>
public class FoundationTests
{
    private sealed class Keeper : Singleton<Keeper>;

    private sealed class Step : UserNotify
    {
        /// <summary>
        /// The list is shared by the Step objects, so it shows the order in which they began.
        /// </summary>
        public static readonly List<string> Heard = [];

        public void End() => OnWaitEnd();

        protected override void OnWaitBeginImpl() => Heard.Add(Name);
    }

    [Test]
    public void OfSeveralCopiesOneStays()
    {
        Stage.Reset();
        for (var i = 0; i < 3; i++)
            new SceneObject($"Keeper {i}").Add<Keeper>();
        // The check comes a tick after the copies were added, which gives the surplus ones time to
        // go.
        Ticks(1);
        Assert.That(Stage.FindAll<Keeper>(), Is.EqualTo(new[] { Keeper.pInstance }));
    }

    [Test]
    public void ATimerStartsAgainInTheNextScene()
    {
        Stage.Reset();
        var rings = 0;
        var timer = new DEZidaz.Util.Timer(500) { Elapsed = _ => rings++ };
        timer.Start();
        // The second start must not make the timer ring twice as often. At 60 ticks a second, 61
        // ticks are just over 1000 ms, which gives two rings of 500 ms.
        timer.Start();
        Ticks(61);
        Assert.That(rings, Is.EqualTo(2));
        // Without its manager the timer is silent for 60 ticks. The next Start has to bring it
        // back, and 31 ticks are enough for one more ring.
        StageObject.Destroy(Stage.Find("TimerManager")!);
        Ticks(60);
        Assert.That(rings, Is.EqualTo(2));
        timer.Start();
        Ticks(31);
        Assert.That(rings, Is.EqualTo(3));
    }

    [Test]
    public void TheConsoleOpensToATraceAndItsPhrase()
    {
        using var game = HeadlessGame.Start();
        game.RunUntil(() => Stage.Scene.Name == "LoginGuest" && !ResourceManager.pLevelLoading, "the login");
        Vector2 start = new(100, 650);
        Trace(start, [new(1180, 650)]);
        // A straight stroke must not open the console, though it begins with the same long press
        // as the right figure.
        Assert.That(ZVConsole.pConsoleEnabled, Is.False);
        // The figure is two diagonals joined by a stroke along x = 1180.
        Trace(start, [new(1180, 70), new(1180, 650), new(100, 70)]);
        game.Tap("Open");
        game.Type("open the toy box");
        Strike(KeyCode.Return);
        game.Type("deb");
        // Tapping the prompt completes the typed letters to the command name, so that only the
        // number is missing. Up then brings the sent command back into the input line.
        game.Tap("Console/Window/Prompts/Words/PromptWidget");
        game.Type("10");
        Strike(KeyCode.Return);
        Strike(KeyCode.Up);
        Shots.Save("console");
        Assert.That((ZVDebug._Level, Stage.FindFirst<UIConsole>()!.pCurrentCommand), Is.EqualTo((10, "Debug 10")));
    }

    [TestCase(KeyCode.None, ExpectedResult = true)]
    [TestCase(KeyCode.Tab, ExpectedResult = false)]
    public bool ThreeKeysOpenTheConsoleButNoHandThatLiesOnMore(KeyCode beside)
    {
        Stage.Reset();
        new SceneObject("Screens").Add<UIManager>();
        Library.Load<Template>("PfConsole")!.Copy();
        Ticks(2);
        KeyCode[] held = [beside, KeyCode.LeftShift, KeyCode.LeftControl];
        foreach (var key in held)
            Inputs.ReportKey(key, true);
        Ticks(2);
        // The extra key is already up when the last key is struck. With Tab the console must stay
        // closed all the same, so having been held along with the others is enough to prevent it.
        Inputs.ReportKey(beside, false);
        Strike(KeyCode.BackQuote);
        foreach (var key in held)
            Inputs.ReportKey(key, false);
        Ticks(2);
        return ZVConsole.pConsoleEnabled;
    }

    [Test]
    public void TextsComeInTheDevicesLanguage()
    {
        using var game = HeadlessGame.Start("LoginGuest");
        Files.Write(
            "/data/GetLocaleData",
            "<LocaleData><ls><rid>5</rid><s>Hola</s></ls><fi><bf>Round</bf><lf>no font</lf></fi></LocaleData>"
        );
        // The service address points to the folder of the file just written, whose name is that of
        // the web method.
        WebService.mLocaleV2URL = "file:///data/";
        LocaleData.Reset();
        LocaleData.Init();
        game.RunUntil(() => LocaleData.pIsReady, "the texts");
        // Only id 5 has a translation. The ids 6 and 0 aren't in the data, so the built-in text
        // stays.
        Assert.That(
            new[] { 5, 6, 0 }.Select(id => new LocaleString("Hello") { _ID = id }.GetLocalizedString()),
            Is.EqualTo(new[] { "Hola", "Hello", "Hello" })
        );
    }

    [Test]
    public void AWaitListGoesOnWhenAStepEnds()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var steps = new[] { "A", "B", "C" }.Select(name => new SceneObject(name).Add<Step>()).ToArray();
        var level = Stage.FindFirst<CommonLevel>()!;
        // The level's own steps must be over first, or their end would be counted along with that
        // of the test's steps.
        game.RunUntil(() => level.pInitialized && level.pWaitListCompleted, "the end of the level's own steps");
        var completed = 0;
        CommonLevel.WaitListCompleted += () => completed++;
        // The empty entry between A and B has to be skipped.
        level._WaitList = [.. level._WaitList, steps[0].Owner, null!, steps[1].Owner, steps[2].Owner];
        level.OnWaitBegin();
        steps[0].End();
        // A step that ends twice may move the list on only once; otherwise C would begin here
        // while B is still waiting.
        steps[0].End();
        Assert.That((string.Join(' ', Step.Heard), completed), Is.EqualTo(("A B", 0)));
        steps[1].End();
        steps[2].End();
        Assert.That((string.Join(' ', Step.Heard), completed), Is.EqualTo(("A B C", 1)));
    }

    /// <summary>
    /// Blanks around an address are accepted, but other words aren't. The domain needs a dot, and
    /// two dots in a row are refused, while repeated hyphens are fine.
    /// </summary>
    [TestCase(" o'neil+zoe@my-shop.co.uk ", ExpectedResult = true)]
    [TestCase("anna--lena_-@xn--mnchen-3ya.de", ExpectedResult = true)]
    [TestCase("anna@web", ExpectedResult = false)]
    [TestCase("anna..lena@web.de", ExpectedResult = false)]
    [TestCase("write to anna@web.de", ExpectedResult = false)]
    public bool AnAddressIsWhatCanGetMail(string text) => Utilities.IsValidEmail(text);

    /// <summary>
    /// Holds the finger still for 60 ticks, then takes 30 ticks to each corner and lifts it only at
    /// the end, so the path is one stroke.
    /// </summary>
    private static void Trace(Vector2 from, Vector2[] way)
    {
        Press(from);
        Ticks(60);
        foreach (var corner in way)
            Move(corner, 30);
        Lift();
    }
}
