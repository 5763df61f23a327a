namespace Zidaz.Tests;

using DEZidaz.Cutscene;

/// <summary>However a cut scene ends, the world is as before, and whoever waits hears of it once.</summary>
public class CutsceneTests
{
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

    private static void Run(int ticks)
    {
        for (; ticks > 0; ticks--)
            Stage.Tick();
    }

    [TestCase(false)]
    [TestCase(true)]
    public void ATimelineHasTheStageForItself(bool isSkipped)
    {
        var play = MakePlay(1);
        mManager.Play(play, () => mEnds++);
        mManager.Play(play, () => mEnds += 100);
        Run(10);
        Assert.That(
            (mManager.pIsCutSceneActive, mMain.Active, mFlower.Active, play.Active),
            Is.EqualTo((true, false, false, true))
        );
        if (isSkipped)
            mManager.Skip();
        Run(isSkipped ? 2 : 60);
        Assert.That(
            (mManager.pIsCutSceneActive, mMain.Active, mFlower.Active, play.Active, mEnds),
            Is.EqualTo((false, true, true, false, 1))
        );
    }

    [Test]
    public void AFilmEndsByItselfByATapOrBecauseItIsBroken()
    {
        var film = Film.Decode("a.film", SmallFilm.Make());
        mManager.Play(film, () => mEnds++);
        Run(30);
        Assert.That((mManager.pElapsedPercentage, mEnds), Is.EqualTo((40f, 0)).Within(15f));
        Run(60);
        Assert.That((mManager.pIsCutSceneActive, mEnds), Is.EqualTo((false, 1)));
        mManager.Play(film, () => mEnds++);
        Run(5);
        mManager.Skip();
        Run(2);
        Assert.That(mEnds, Is.EqualTo(2));
        mManager.Play("/no/such.film", () => mEnds++);
        Run(5);
        Assert.That((mManager.pIsCutSceneActive, mEnds), Is.EqualTo((false, 3)));
    }
}
