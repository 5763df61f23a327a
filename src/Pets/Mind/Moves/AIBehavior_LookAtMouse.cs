/*
 * Aims the actor's heads at a point on the camera ray through the pointer. Think repeats this at
 * each tick with the actor's current camera, and the aiming itself is left to
 * AIBehavior_LookAt.Point. The LookAtMouse routine does the same without a behavior tree, but with
 * the one camera it was given.
 */
namespace DEZidaz.AI;

using System.Collections;

/// <summary>Turns the actor's head toward the pointer.</summary>
public class AIBehavior_LookAtMouse : AIBehavior
{
    // The head looks at a point on the pointer's ray: at this share of the distance from camera to actor, but at most
    // this many meters away.
    private const float Nearer = .3f;
    private const float Farthest = 2;

    public float _LookAtSpeed = 4;

    private List<ObjectLookAt>? mLookAtModifiers;

    /// <summary>
    /// Unlike the method in AIBehavior_LookAt, this keeps a list once it is found, even an empty
    /// one. Calling it at each tick is therefore cheap, but heads added later go unnoticed.
    /// </summary>
    public static bool PopulateModifiers(Transform inRoot, ref List<ObjectLookAt>? ioHeads) =>
        (ioHeads ??= inRoot.Owner.GetAllBelow<ObjectLookAt>()).Count > 0;

    public static void DoLookAtMouse(Transform inBody, Camera? inCamera, List<ObjectLookAt>? inHeads, float inSpeed)
    {
        if (inHeads == null || inCamera == null)
            return;
        // With the camera 5 meters from the actor the point lies 1.5 along the ray; at 10 meters
        // the share would be 3, so the limit of 2 applies.
        var ray = inCamera.ScreenRay(Inputs.PointerPosition);
        AIBehavior_LookAt.Point(
            inHeads,
            ray.Origin
                + ray.Direction
                    * Math.Min(Vector3.Distance(inCamera.Transform.Position, inBody.Position) * Nearer, Farthest),
            inSpeed
        );
    }

    public static void StopLookAt(List<ObjectLookAt>? inHeads) => AIBehavior_LookAt.StopLookAt(inHeads);

    public static void StopLookAt(SceneObject inObject) => StopLookAt(inObject.GetAllBelow<ObjectLookAt>());

    public static IEnumerator LookAtMouse(Transform inBody, Camera inCamera, float inSpeed)
    {
        var heads = inBody.Owner.GetAllBelow<ObjectLookAt>();
        // Runs until the caller stops it, even without heads, and doesn't release them.
        while (true)
        {
            DoLookAtMouse(inBody, inCamera, heads, inSpeed);
            yield return null;
        }
    }

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        PopulateModifiers(inActor.transform, ref mLookAtModifiers);
        // Undoes a switch-off such as the one AIBehavior_PetIdle makes for sleep.
        Enabled = true;
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        PopulateModifiers(inActor.transform, ref mLookAtModifiers);
        DoLookAtMouse(inActor.transform, inActor.GetCamera(), mLookAtModifiers, _LookAtSpeed);
        return State = AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        StopLookAt(mLookAtModifiers);
    }
}
