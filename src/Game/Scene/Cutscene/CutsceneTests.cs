namespace Zidaz.Tests;

using DEZidaz.Cutscene;
using static Finger;

/// <summary>However a cutscene ends, the scene is restored and the callback is called once.</summary>
public class CutsceneTests
{
    private const string Opening = "RS_DATA/opening/PfOpeningFilm";

    private CutsceneManager mManager;
    private SceneObject mMain;
    private SceneObject mFlower;
    private int mEnds;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mEnds = 0;
        mMain = new SceneObject("Main");
        mFlower = new SceneObject("Flower");
        mMain.Add<Camera>().IsMain = true;
        mMain.Add<SoundListener>();
        mManager = new SceneObject("Cutscenes").Add<CutsceneManager>();
        mManager.m_ObjectsToHide = [new ObjectInfo { _ObjectName = "Flower" }];
    }

    private static SceneObject MakePlay(float seconds)
    {
        var play = new SceneObject("Play");
        play.Add<TimelinePlayer>().Timeline = new Timeline { Length = seconds };
        play.Active = false;
        return play;
    }

    [TestCase(false)]
    [TestCase(true)]
    public void ATimelineHasTheStageForItself(bool isSkipped)
    {
        var play = MakePlay(1);
        mManager.Play(play, () => mEnds++);
        mManager.Play(play, () => mEnds += 100);
        Ticks(10);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mManager.pIsCutSceneActive);
            Assert.That(mMain.Active, Is.False);
            Assert.That(mFlower.Active, Is.False);
            Assert.That(play.Active);
            Assert.That(SoundMixer.IsHeard);
        }
        if (isSkipped)
            mManager.Skip();
        Ticks(isSkipped ? 2 : 60);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mManager.pIsCutSceneActive, Is.False);
            Assert.That(mMain.Active);
            Assert.That(mFlower.Active);
            Assert.That(play.Active, Is.False);
            Assert.That(mEnds, Is.EqualTo(1));
        }
    }

    [Test]
    public void AFilmEndsByItselfByATapOrBecauseItIsBroken()
    {
        var film = Film.Decode("a.film", SmallFilm.Make());
        mManager.Play(film, () => mEnds++);
        Ticks(30);
        Assert.That((mManager.pElapsedPercentage, mEnds), Is.EqualTo((40f, 0)).Within(15f));
        Ticks(60);
        Assert.That((mManager.pIsCutSceneActive, mEnds), Is.EqualTo((false, 1)));
        mManager.Play(film, () => mEnds++);
        Ticks(5);
        mManager.Skip();
        Ticks(2);
        Assert.That(mEnds, Is.EqualTo(2));
        mManager.Play("/no/such.film", () => mEnds++);
        Ticks(5);
        Assert.That((mManager.pIsCutSceneActive, mEnds), Is.EqualTo((false, 3)));
    }

    [Test]
    public void OfTwoThatAreStillOnTheirWayOnePlaysAndNoneInAnotherPlace()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        mFlower = new SceneObject("Flower");
        mManager = new SceneObject("Cutscenes").Add<CutsceneManager>();
        mManager.m_ObjectsToHide = [new ObjectInfo { _ObjectName = "Flower" }];
        for (var i = 0; i < 2; i++)
            mManager.Play(Opening, () => mEnds++);
        game.RunUntil(() => mManager.pIsCutSceneActive, "the first one");
        game.Run(.5f);
        mManager.Skip();
        game.Run(.5f);
        Assert.That((mEnds, mFlower.Active), Is.EqualTo((2, true)));
        var village = Camera.Main!.Owner;
        mManager.Play(Opening, null);
        StageObject.DestroyNow(mManager.Owner);
        game.Run(.5f);
        Assert.That(village.Active);
    }

    /// <summary>A frame on the way from one shot to the next would show the empty sea between two lands.</summary>
    [TestCase("OpeningFlight")]
    [TestCase("FinaleFlight")]
    [TestCase("HarbourFlight")]
    public void ACutFromShotToShotTakesNoTime(string flight)
    {
        var times = Library.Load<Clip>(flight)!.Tracks[0].Times;
        Assert.That(times.Zip(times.Skip(1), (from, to) => to - from), Has.None.InRange(.0001f, .1f));
    }
}
