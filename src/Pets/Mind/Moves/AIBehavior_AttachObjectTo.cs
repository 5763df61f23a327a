/*
 * Finds a bone by name and hangs an object on it, or frees the object, within a single Think.
 * Detaching needs the bone too: without an object or a bone the result is FAILED.
 */
namespace DEZidaz.AI;

/// <summary>Attaches an object to a bone of the actor (mouth or hand), or detaches it.</summary>
public class AIBehavior_AttachObjectTo : AIBehavior
{
    public Transform? _Object;
    public bool _UseObjectParent;
    public bool _Attach = true;
    public Vector3 _OffsetPosition;
    public Quaternion _OffsetRotation = Quaternion.Identity;
    public string _BoneName = "";

    /// <summary>
    /// Searches depth first for the name. Where a branch doesn't have it, an ObjectLookAt below
    /// serves instead; null if there is neither.
    /// </summary>
    public Transform? GetBone(Transform inRoot)
    {
        if (inRoot.Owner.Name == _BoneName)
            return inRoot;
        foreach (var child in inRoot.Owner.Children)
            if (GetBone(child.Transform) is { } found)
                return found;
        return inRoot.Owner.GetBelow<ObjectLookAt>()?.Transform;
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (
            _Object == null
            || (Utilities.FindChildTransform(inActor.Owner, _BoneName) ?? GetBone(inActor.transform)) is not { } bone
        )
            return State = AIBehaviorState.FAILED;
        // If the parent is already the bone, the object itself is taken; otherwise a repeated
        // attach would try to hang the bone on itself.
        var thing = _UseObjectParent && _Object.Parent is { } parent && parent != bone ? parent : _Object;
        if (_Attach)
        {
            if (thing.Get<Body>() is { } body)
                body.IsKinematic = true;
            thing.Owner.SetParent(bone.Owner);
            // Set after SetParent, because the offsets are relative to the bone.
            thing.LocalPosition = _OffsetPosition;
            thing.LocalRotation = _OffsetRotation;
        }
        else
        {
            thing.Owner.SetParent(null);
        }
        return State = AIBehaviorState.COMPLETED;
    }
}
