/*
 * Steers the ObjectLookAt components below the actor toward an AITarget, either as a behavior or
 * through the static methods. As a behavior, OnStart collects the heads, Think aims them at each
 * tick and OnTerminate releases them. AIBehavior_LookAtMouse aims through Point as well.
 */
namespace DEZidaz.AI;

using System.Collections;

/// <summary>Turns the actor's head toward a target.</summary>
public class AIBehavior_LookAt : AIBehavior
{
    public AITarget _Target = new();
    public float _LookAtSpeed = 4;

    private List<ObjectLookAt>? mLookAtModifiers;

    /// <summary>
    /// Searches anew at each call and always assigns a list, perhaps an empty one; the result tells
    /// whether there are heads.
    /// </summary>
    public static bool PopulateModifiers(SceneObject inObject, ref List<ObjectLookAt>? ioHeads) =>
        (ioHeads = inObject.GetAllBelow<ObjectLookAt>()).Count > 0;

    public static void DoLookAt(AITarget inTarget, List<ObjectLookAt> inHeads, float inSpeed) =>
        Point(inHeads, inTarget.GetLocation(), inSpeed);

    public static void StopLookAt(List<ObjectLookAt>? inHeads) => inHeads?.ForEach(head => head.DisableLookAt(false));

    /// <summary>The same as a routine (coroutine), for use without a behavior tree. Never ends.</summary>
    public static IEnumerator LookAt(SceneObject inObject, AITarget inTarget, float inSpeed)
    {
        // Collected once, so with no heads the routine ends at once. The caller sets
        // inTarget.Actor if the target needs it, and calls StopLookAt to release the heads.
        var heads = inObject.GetAllBelow<ObjectLookAt>();
        while (heads.Count > 0)
        {
            DoLookAt(inTarget, heads, inSpeed);
            yield return null;
        }
    }

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        // The target must know its actor before GetLocation is asked in Think.
        _Target.Actor = inActor;
        PopulateModifiers(inActor.Owner, ref mLookAtModifiers);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (mLookAtModifiers == null)
            PopulateModifiers(inActor.Owner, ref mLookAtModifiers);
        DoLookAt(_Target, mLookAtModifiers!, _LookAtSpeed);
        return State = AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        StopLookAt(mLookAtModifiers);
    }

    internal static void Point(List<ObjectLookAt> heads, Vector3 place, float speed)
    {
        foreach (var head in heads)
        {
            // Set before LookAt, so that the call already finds the new speed.
            head._LookAtSpeed = speed;
            head.LookAt(place);
        }
    }
}
