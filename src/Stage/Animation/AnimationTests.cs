/*
 * Plays clips and state machines in small scenes, advances them tick by tick and compares the
 * messages, poses and state names that come out. Figure puts an Ear and a ClipPlayer on one
 * object; clip events call the Ear's methods by name, and these write into mHeard, the list that
 * the assertions read. Begin resets the stage and empties that list before each test. Tests of
 * state machines add an Animator to the same object, because it takes its clips from the
 * ClipPlayer there.
 */
namespace Zidaz.Tests;

using System.Xml.Linq;
using static Finger;

/// <summary>Tests of animation clips and state machines: no event is lost and no state is skipped.</summary>
public class AnimationTests
{
    private readonly List<string> mHeard = [];

    private sealed class Ear : Component
    {
        public List<string> Heard = [];
        /// <summary>
        /// Runs inside the end event, so a test can restart the clip from there.
        /// </summary>
        public Action? AtEnd;

        /// <summary>
        /// Reached through the message "Step" with the event's argument, so the name must match the
        /// events in Walk.
        /// </summary>
        private void Step(int number) => Heard.Add($"step {number}");

        private void Ended()
        {
            Heard.Add("end");
            AtEnd?.Invoke();
        }
    }

    /// <summary>
    /// X runs from 0 to 1 and thus equals the played fraction of the length. Events lie on both
    /// borders and in the middle, so a lost or doubled one shows in what is heard. The clip states
    /// no wrap mode, which leaves the choice to player.Wrap.
    /// </summary>
    private static Clip Walk(float length = .1f) =>
        new()
        {
            Name = "Walk",
            Length = length,
            Tracks = { new ClipTrack("", "at", [0, length], [0, 0, 0, 1, 0, 0]) },
            Events =
            {
                new ClipEvent(0, "Step", 1),
                new ClipEvent(length / 2, "Step", 2),
                new ClipEvent(length, "Ended"),
            },
        };

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        // NUnit shares one fixture instance between tests by default, so the list would otherwise
        // carry over.
        mHeard.Clear();
    }

    private (ClipPlayer Player, Ear Ear) Figure(params Clip[] clips)
    {
        var figure = new SceneObject("Figure");
        var ear = figure.Add<Ear>();
        // The ear writes into the fixture's own list, so mHeard.Clear() also empties what the ear
        // has heard.
        ear.Heard = mHeard;
        var player = figure.Add<ClipPlayer>();
        foreach (var clip in clips)
            player.Add(clip);
        return (player, ear);
    }

    [Test]
    public void EachEventComesOnceInBothDirections()
    {
        var (player, ear) = Figure(Walk());
        player.Play("Walk");
        // The first tick shows the clip at time 0 without advancing it; the next eight go beyond
        // its .1 s.
        Ticks(1);
        Assert.That((player.Transform.LocalPosition.X, player.IsPlaying()), Is.EqualTo((0f, true)));
        Ticks(8);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mHeard, Is.EqualTo(new[] { "step 1", "step 2", "end" }));
            Assert.That(player.IsPlaying(), Is.False);
            Assert.That(player.GetTime("Walk"), Is.EqualTo(.1f));
            Assert.That(player.Transform.LocalPosition.X, Is.EqualTo(1f));
        }

        mHeard.Clear();
        player.SetSpeed("Walk", -1);
        player.Play("Walk");
        Ticks(9);
        Assert.That(mHeard, Is.EqualTo(new[] { "end", "step 2", "step 1" }));

        // Setting the time changes the pose without raising events, and the end event may restart the clip.
        mHeard.Clear();
        player.SetSpeed("Walk", 1);
        // Starting at .09 leaves steps 1 and 2 behind, unheard. The first tick shows that time,
        // the second passes .1 and tells the end, whose handler plays the clip again, and the
        // third tells step 1 at time 0.
        player.SetTime("Walk", .09f);
        ear.AtEnd = () => player.Play("Walk");
        player.Play("Walk");
        Ticks(3);
        Assert.That(mHeard, Is.EqualTo(new[] { "end", "step 1" }));
        Assert.That(player.IsPlaying("Walk"));
    }

    /// <summary>
    /// Fourteen ticks cover two rounds of .1 s and a little more. At the border of a loop both
    /// "end" and "step 1" are due, since one round ends where the next begins. Ping-pong turns
    /// round there instead, so "end" comes once and is followed by "step 2".
    /// </summary>
    [TestCase(WrapMode.Loop, 1, "step 1, step 2, end, step 1, step 2, end, step 1")]
    [TestCase(WrapMode.Loop, -1, "end, step 2, step 1, end, step 2, step 1, end")]
    [TestCase(WrapMode.PingPong, 1, "step 1, step 2, end, step 2, step 1")]
    public void BordersBetweenRoundsNeitherLoseNorDoubleEvents(WrapMode wrap, float speed, string heard)
    {
        var (player, _) = Figure(Walk());
        player.Wrap = wrap;
        player.SetSpeed("Walk", speed);
        player.Play("Walk");
        Ticks(14);
        Assert.That(string.Join(", ", mHeard), Is.EqualTo(heard));
    }

    [Test]
    public void ATimeSetOnTheWayIsSilentAndForgottenAtTheEnd()
    {
        var (player, _) = Figure(Walk());
        player.Play("Walk");
        Ticks(1);
        // This is exactly the time of step 2, which must be raised neither by the jump nor by the
        // tick after it.
        player.SetTime("Walk", .05f);
        Ticks(10);
        Assert.That(mHeard, Is.EqualTo(new[] { "step 1", "end" }));
        player.Play("Walk");
        // Read before another tick: Play itself has gone back to 0, not to the .05 set earlier.
        Assert.That(player.GetTime("Walk"), Is.Zero);
    }

    [Test]
    public void AHopOverManyRoundsLosesNoEvent()
    {
        var (player, _) = Figure(Walk(1f / 120));
        player.Wrap = WrapMode.Loop;
        player.Play("Walk");
        Ticks(5);
        // At 1/60 s per tick, the first shows time 0 and the other four span two rounds of 1/120 s
        // each: 4 * 2 = 8.
        Assert.That(mHeard.FindAll(word => word == "step 2"), Has.Count.EqualTo(8));
    }

    /// <summary>Alternating objects must not be interpolated: halfway, neither the open nor the closed eyes would be visible.</summary>
    [Test]
    public void WhatTakesTurnsDoesSoInAFade()
    {
        // Idle has no tracks, so fading to it takes the eyes from 1 back to their rest position 0.
        var (player, _) = Figure(new Clip { Name = "Idle", Length = 1 });
        var eyes = new SceneObject("Eyes", player.Owner).Transform;
        var closed = new ClipTrack("Eyes", "at", [0], [1, 0, 0], Steps: true);
        player.Add(
            new Clip
            {
                Name = "Sleep",
                Length = 1,
                Tracks = { closed },
            }
        );
        player.Play("Sleep");
        Ticks(1);
        player.CrossFade("Idle", .2f);
        var seen = new List<float>();
        for (var i = 0; i < 15; i++)
        {
            Ticks(1);
            seen.Add(eyes.LocalPosition.X);
        }
        // Fifteen ticks outlast the fade of .2 s. Distinct removes the repeats, so an interpolated
        // position would show up as an additional value.
        Assert.That(seen.Distinct(), Is.EqualTo(new[] { 1f, 0f }));
    }

    /// <summary>Only the very first pose is applied without a fade.</summary>
    [Test]
    public void APoseTurnsIntoThatOfAPlayedState()
    {
        var (player, _) = Figure();
        var head = new SceneObject("Head", player.Owner).Transform;
        player.Add(Pose("Sit", 1));
        player.Add(Pose("Lie", 2));
        var machine = player.Owner.Add<Animator>();
        machine.Machine = StateMachine.Read(
            "Pet",
            XElement.Parse("""<machine><layer><state name="Sit"/><state name="Lie"/></layer></machine>""")
        );
        // Setting the machine has entered Sit, but no tick has displayed it. Play therefore finds
        // no shown state and no fade to continue, and Lie appears at 2 at once.
        machine.Play("Lie");
        Ticks(1);
        Assert.That(head.LocalPosition.X, Is.EqualTo(2f));
        machine.Play("Sit");
        var (place, longest) = (2f, 0f);
        for (var i = 0; i < 15; i++)
        {
            Ticks(1);
            // Keeps the largest drop within a single tick. A switch without a fade would drop by 1
            // at once and fail the limit of .2.
            longest = Math.Max(longest, place - head.LocalPosition.X);
            place = head.LocalPosition.X;
        }
        Assert.That((place, longest < .2f), Is.EqualTo((1f, true)));

        static Clip Pose(string name, float place) =>
            new()
            {
                Name = name,
                Length = 1,
                Tracks = { new ClipTrack("Head", "at", [0], [place, 0, 0]) },
            };
    }

    [Test]
    public void EveryStateIsSeen()
    {
        var (player, _) = Figure(
            Walk(),
            new Clip
            {
                Name = "Wave",
                Length = .2f,
                Tracks = { new ClipTrack("", "at", [0, .2f], [5, 0, 0, 5, 0, 0]) },
            }
        );
        var machine = player.Owner.Add<Animator>();
        machine.Machine = StateMachine.Read(
            "Figure",
            XElement.Parse(
                """
                <machine>
                  <parameter name="Speed" kind="float" />
                  <layer>
                    <state name="Idle" clip="None"><to state="Walk" when="Speed &gt; 0.1" fade="0" /></state>
                    <state name="Walk" loops="true"><to state="Sit" when="Speed &lt; 0.5" fade="0" /></state>
                    <state name="Sit" clip="None" tag="calm" />
                  </layer>
                </machine>
                """
            )
        );
        Ticks(1);
        // .3 satisfies both conditions, above 0.1 and below 0.5. Without the limit of one change
        // per evaluation, Walk would be left before anyone could read it.
        machine.Set("Speed", .3f);
        var seen = new List<string>();
        for (var i = 0; i < 4; i++)
        {
            seen.Add(machine.GetState().Name);
            Stage.Tick();
        }
        Assert.That(seen.Distinct(), Is.EqualTo(new[] { "Idle", "Walk", "Sit" }));
        // Wave is a clip of the player but no state of the machine, so HasState must not find it.
        Assert.That((machine.GetState().Tag, machine.HasState("Wave")), Is.EqualTo(("calm", false)));

        // At 1 the condition "Speed < 0.5" fails, which keeps the machine in Walk once the trigger
        // has led there.
        machine.Set("Speed", 1f);
        machine.Trigger("Walk");
        Ticks(2);
        Assert.That(machine.GetState().Name, Is.EqualTo("Walk"));
        // A named clip overrides the state machine until it ends.
        player.Play("Wave");
        Ticks(2);
        Assert.That(player.Transform.LocalPosition.X, Is.EqualTo(5));
        // Wave lasts .2 s and holds X at 5, out of reach of Walk, whose X stays within 0 and 1.
        // Once Wave has ended, a value up to 1 shows that the state machine applies its pose
        // again.
        Ticks(14);
        Assert.That(player.Transform.LocalPosition.X, Is.LessThanOrEqualTo(1));
    }

    [Test]
    public void AllLayersUseTriggersTogetherInTheirOrder()
    {
        var (player, _) = Figure(Walk());
        var machine = player.Owner.Add<Animator>();
        machine.Machine = StateMachine.Read(
            "Figure",
            XElement.Parse(
                """
                <machine>
                  <layer><state name="Idle" /><state name="Jump" /><state name="Sit" /></layer>
                  <layer name="Face"><state name="Smile" /><state name="Sit" /></layer>
                </machine>
                """
            )
        );
        // Jump exists in the first layer alone, Sit in both. Jump was set first and is used first;
        // Sit waits while the first layer has only just changed, so that both layers enter it
        // together.
        machine.Trigger("Jump");
        machine.Trigger("Sit");
        Ticks(1);
        Assert.That((machine.GetState().Name, machine.GetState(1).Name), Is.EqualTo(("Jump", "Smile")));
        Ticks(1);
        Assert.That((machine.GetState().Name, machine.GetState(1).Name), Is.EqualTo(("Sit", "Sit")));
    }

    private sealed class Dice : StateBehaviour
    {
        /// <summary>
        /// Runs before the entries of the group are checked, so the entry with "Kind = 2" holds and
        /// leads to Lie.
        /// </summary>
        public override void OnGroupEnter(Animator animator) => animator.Set("Kind", 2);

        /// <summary>
        /// Logs the entered states in the owner's tag, in order.
        /// </summary>
        public override void OnStateEnter(Animator animator, AnimatorState state, Clip? clip) =>
            animator.Owner.Tag += $"{state.Name} ";
    }

    [Test]
    public void BehavioursDecideWhereAGroupBegins()
    {
        var (player, _) = Figure();
        var machine = player.Owner.Add<Animator>();
        machine.Machine = StateMachine.Read(
            "Pet",
            XElement.Parse(
                """
                <machine>
                  <parameter name="Kind" kind="int"/>
                  <layer name="Body">
                    <state name="Stand"/>
                    <group name="Rest"><Dice/><enter state="Lie" when="Kind = 2"/><state name="Sit"/><state name="Lie"/></group>
                  </layer>
                </machine>
                """
            ),
            _ => new Dice()
        );
        // Rest names a group, not a state, so the group's entries choose the state. Stand lies
        // outside the group and leaves no mark in the tag.
        machine.Trigger("Rest");
        Ticks(2);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(machine.GetState().Is("Body.Lie"));
            Assert.That(machine.HasState("Body.Lie"));
            Assert.That(player.Owner.Tag, Is.EqualTo("Lie "));
        }
        // Play enters the state immediately, so the behaviour has been told without a tick.
        machine.Play("Body.Sit");
        Assert.That(player.Owner.Tag, Is.EqualTo("Lie Sit "));
        machine.Rebind();
        Assert.That(machine.GetState().Name, Is.EqualTo("Stand"));
    }
}
