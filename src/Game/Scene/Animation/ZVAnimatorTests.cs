/*
 * Drives a ZVAnimator through a small state machine and checks what plays, how often it has looped
 * and which states and parameters it knows. Begin builds a new figure for each test, with clips of
 * half a second behind the states, and Run lets time pass between the checks.
 */
namespace Zidaz.Tests;

using System.Xml.Linq;
using DEZidaz;
using static Finger;

public class ZVAnimatorTests
{
    private const int Float = 1;
    private const int Int = 3;
    private const int Trigger = 9;

    private ZVAnimator mFigure = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        var figure = new SceneObject("Figure");
        var clips = figure.Add<ClipPlayer>();
        foreach (var name in new[] { "Idle", "Walk", "Cheer" })
            clips.Add(new Clip { Name = name, Length = .5f });
        figure.Add<Animator>().Machine = Machine(
            """
            <machine>
              <parameter name="Speed" kind="float"/>
              <parameter name="Steps" kind="int"/>
              <layer>
                <state name="Idle" loops="true"><to state="Walk" when="Speed > 0.1"/></state>
                <state name="Walk" loops="true" tag="Move"/>
                <state name="Cheer"><to state="Idle" at="end"/></state>
              </layer>
            </machine>
            """
        );
        // Added last, so that the clips and the machine are already on the figure when it is
        // created.
        mFigure = figure.Add<ZVAnimator>();
        Stage.Tick();
    }

    [Test]
    public void WhatWasStartedPlaysAtOnceAndIsNotStartedAgain()
    {
        // The machine has a state Cheer but no parameter of that name, so the trigger must lead to
        // the state itself.
        mFigure.AddAnimInfo(
            new("Happy", new() { m_ParamInfo = [new AnimatorInfo { _Name = "Cheer", _Type = Trigger }] })
        );
        mFigure.Play("happy", true);
        Assert.That((mFigure.pCurrentAnimName, mFigure.IsPlaying("Cheer")), Is.EqualTo(("Cheer", true)));
        Run(.25f);
        // Must not restart the clip: .25 + .35 = .6 s is past its end at .5 s, so Idle follows.
        // After a restart, Cheer would be only at .35 s and still playing.
        mFigure.Play("Cheer", 0);
        Run(.35f);
        Assert.That((mFigure.IsPlaying("Cheer"), mFigure.IsPlaying("Idle")), Is.EqualTo((false, true)));
        // 1 is above the limit of 0.1 for going from Idle to Walk, whose tag is Move. The .6 s
        // that follow hold one full loop of .5 s.
        mFigure.Play("Speed", Float, 1f);
        Run(.6f);
        Assert.That((mFigure.IsPlaying("Move"), mFigure.LoopCount("Walk")), Is.EqualTo((true, 1)));
    }

    [Test]
    public void WholeNumbersAreSetAsOthersAre()
    {
        mFigure.Play("Steps", Int, 4);
        Assert.That(mFigure.GetInt("Steps"), Is.EqualTo(4));
    }

    [Test]
    public void AnotherStateMachineComesAndGoes()
    {
        mFigure.Play("Walk", 0);
        mFigure.UpdateAnimatorController(
            Machine("""<machine><layer><state name="Cheer" loops="true"/></layer></machine>""")
        );
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mFigure.HasState(0, "Walk"), Is.False);
            Assert.That(mFigure.HasParameter("Speed", Float), Is.False);
            Assert.That(mFigure.IsPlaying("Walk"), Is.False);
        }
        mFigure.UseDefaultAnimatorController();
        Assert.That((mFigure.HasState(0, "Walk"), mFigure.HasParameter("Speed", Float)), Is.EqualTo((true, true)));
    }

    private static StateMachine Machine(string xml) => StateMachine.Read("Moves", XElement.Parse(xml));
}
