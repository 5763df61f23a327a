/*
 * Checks the AI by letting it run on small trees and entities built in code. For the behavior
 * tree, Leaf children give fixed answers and write their names to a shared log, so that a test can
 * compare which child was asked and in what order. For the goal stack, Mind and Lure build
 * entities at given distances, and the test reads the goals that GatherStimulus has awakened.
 */
namespace Zidaz.Tests;

using System.Numerics;
using DEZidaz.AI;
using static DEZidaz.AI.AIBehaviorState;

/// <summary>Tests of the pets' AI: behavior tree, arbiter and goal stack.</summary>
public class MindTests
{
    [TearDown]
    public void Leave() => Stage.Reset();

    /// <summary>
    /// The children's answers (Completed, Failed or Active), then the children in the order of their calls and the
    /// sequence's result after at most three ticks.
    /// </summary>
    [TestCase("C C C", AIBehaviorAmount.ALL, AIBehaviorAmount.ALL, "a b c", COMPLETED)]
    [TestCase("C F C", AIBehaviorAmount.ANY, AIBehaviorAmount.ALL, "a b", FAILED)]
    [TestCase("F F", AIBehaviorAmount.ALL, AIBehaviorAmount.ALL, "a b", FAILED)]
    [TestCase("F C F", AIBehaviorAmount.ALL, AIBehaviorAmount.ANY, "a b", COMPLETED)]
    [TestCase("C A C", AIBehaviorAmount.ALL, AIBehaviorAmount.ALL, "a b b b", ACTIVE)]
    public void ASequenceGoesOnUntilItsConditionsAreMet(
        string answers,
        AIBehaviorAmount fails,
        AIBehaviorAmount completes,
        string thought,
        AIBehaviorState end
    )
    {
        var actor = Actor();
        var log = new List<string>();
        var root = Node<AIBehavior_Sequence>(actor.Owner, "Root");
        root.FailCondition = fails;
        root.CompletedCondition = completes;
        // Added in reverse, since a sequence sorts its children by name.
        foreach (var (answer, i) in answers.Split(' ').Select((answer, i) => (answer, i)).Reverse())
            AddLeaf(root, $"{(char)('a' + i)}", answer, log);
        // One call and at most two more while the answer is ACTIVE. In the case \"C A C\" this
        // logs b three times but a only once: a finished child isn't asked again while a later one
        // is active.
        var state = root.Think(actor);
        for (var i = 0; i < 2 && state == ACTIVE; i++)
            state = root.Think(actor);
        Assert.That((string.Join(' ', log), state), Is.EqualTo((thought, end)));
    }

    [Test]
    public void AnArbiterFollowsTheStrongestWishAndDoesntWaver()
    {
        var actor = Actor();
        var log = new List<string>();
        var goal = new SceneObject("Goal");
        var root = Node<AIBehavior_Arbiter>(actor.Owner, "Root");
        // So short that the arbiter can choose anew at each step of the loop below.
        root._TimeBetweenArbitrariations = .0001f;
        var far = AddLeaf(root, "Far", "A", log).Owner.Add<AIEvaluator_FartherThan>();
        far._Target = new AITarget(goal.Transform);
        // A constant wish, which Far has to beat; both leaves stay ACTIVE, so neither ends of its
        // own accord.
        AddLeaf(root, "Rest", "A", log).Owner.Add<AIEvaluator>()._Priority = .5f;
        // The distance 4 comes three times with different results: Rest at the start, still Far
        // after 5.5, and still Rest after 2.5. Between the two limits the former choice holds,
        // which is what keeps the arbiter from wavering.
        foreach (var distance in new[] { 4f, 5.5f, 4f, 2.5f, 4f })
        {
            goal.Transform.Position = new Vector3(0, 0, distance);
            Stage.Tick();
            root.Think(actor);
        }
        Assert.That(string.Join(' ', log), Is.EqualTo("Rest Far Far Rest Rest"));
    }

    [Test]
    public void ThingsNearByAwakenGoalsOfWhichTheMostImportantCounts()
    {
        var pet = Mind("Pet", 0);
        // The visual range of 5 takes in the bowl at 3 but not the ball at 8. It belongs to the
        // state, so it has no effect until AddStateToCurrent.
        pet._States = [new() { _Name = "Happy", _VisualRange = 5 }];
        pet._Directives =
        [
            new()
            {
                _Name = "Eat",
                _BasePriority = 1,
                _DecayType = AIDecayType.NEVER,
            },
            new()
            {
                _Name = "Play",
                _BasePriority = 3,
                _IdleDecayTime = .5f,
            },
        ];
        var bowl = Lure("Bowl", 3, "Eat");
        var ball = Lure("Ball", 8, "Play");
        pet.GatherStimulus();
        Assert.That(pet.GetActiveGoal(), Is.Null, "nothing is noticed without a mood");
        pet.AddStateToCurrent("Happy");
        pet.GatherStimulus();
        Assert.That(pet.GetActiveGoal()!.mGoalObject, Is.SameAs(bowl.pObject), "the ball is too far away");
        // At 4 the ball comes within the range of 5, and its directive Play, with priority 3,
        // outranks Eat with 1.
        ball.pObject!.Transform.Position = new Vector3(4, 0, 0);
        // Gathered twice on purpose: a goal that is already on the stack must not be added again.
        pet.GatherStimulus();
        pet.GatherStimulus();
        Assert.That(
            pet.mGoalStack.Select(goal => goal.mDirective._Name),
            Is.EqualTo(new[] { "Play", "Eat" }),
            "once each"
        );
    }

    /// <summary>
    /// Makes an entity that offers one stimulus, linked to the pet's directive by name, and
    /// registers it with AIManager so that GatherStimulus can find it.
    /// </summary>
    private static AIEntity Lure(string name, float distance, string directive)
    {
        var lure = Mind(name, distance);
        lure._Stimuli = [new AIGoalData { _DirectiveName = directive }];
        AIManager.AddStimulus(lure);
        return lure;
    }

    /// <summary>
    /// Puts the AIEntity on a child object and sets pObject to the thing itself, so tests move the
    /// thing through pObject.
    /// </summary>
    private static AIEntity Mind(string name, float distance)
    {
        var thing = new SceneObject(name);
        thing.Transform.Position = new Vector3(distance, 0, 0);
        var mind = new SceneObject("Mind");
        mind.SetParent(thing);
        var entity = mind.Add<AIEntity>();
        entity.pObject = thing;
        return entity;
    }

    private static AIActor Actor() => new SceneObject("Actor").Add<AIActor>();

    private static T Node<T>(SceneObject above, string name)
        where T : Component, new()
    {
        var node = new SceneObject(name);
        node.SetParent(above);
        return node.Add<T>();
    }

    /// <summary>
    /// The name matters twice: it is what the log records, and a sequence orders its children by
    /// it. An answer other than C or F means ACTIVE.
    /// </summary>
    private static Leaf AddLeaf(AIBehavior above, string name, string answer, List<string> log)
    {
        var leaf = Node<Leaf>(above.Owner, name);
        leaf.Answer = answer switch
        {
            "C" => COMPLETED,
            "F" => FAILED,
            _ => ACTIVE,
        };
        leaf.Log = log;
        return leaf;
    }

    private class Leaf : AIBehavior
    {
        public AIBehaviorState Answer;
        /// <summary>
        /// AddLeaf replaces this with the test's own list, so that the leaves of a tree write to
        /// one log in the order of their calls.
        /// </summary>
        public List<string> Log = [];

        public override AIBehaviorState Think(AIActor inActor)
        {
            Log.Add(Owner.Name);
            return State = Answer;
        }
    }
}
