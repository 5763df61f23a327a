namespace DEZidaz.Avatar;

/// <summary>Carries things in its arms and drags those that are too heavy.</summary>
public partial class AvatarController
{
    private static readonly Vector3 ArmsPlace = new(0, .62f, .42f);

    private CarriedObject? mCarriedObject;
    private SceneObject? mDragObject;
    private Transform? mHandleMarker;

    public SceneObject? pCarriedObject => mCarriedObject?._CarriedObject;

    /// <summary>Takes something up, or a copy of it; what it carried before is dropped.</summary>
    public void CarryObject(SceneObject? inObject, bool inDuplicate)
    {
        if (mCarriedObject != null)
            RemoveCarriedObject(false);
        if (inObject == null || mSubState != AvatarSubState.NORMAL || pPlayerMounted)
            return;
        mCarriedObject = new CarriedObject(inObject, inDuplicate);
        pPlayerCarrying = true;
        var load = mCarriedObject._CarriedObject!;
        if (load.Get<Body>() is { } body)
            body.IsKinematic = true;
        load.SetParent(Owner);
        (load.Transform.LocalPosition, load.Transform.LocalRotation) = (ArmsPlace, Quaternion.Identity);
    }

    public void RemoveCarriedObject(bool inForceDestroy)
    {
        pPlayerCarrying = false;
        if (mCarriedObject == null)
            return;
        if (!mCarriedObject._IsDuplicated && !inForceDestroy && mCarriedObject._CarriedObject != null)
            PutDown(mCarriedObject._CarriedObject);
        mCarriedObject.Delete(inForceDestroy);
        mCarriedObject = null;
    }

    /// <summary>Takes hold of something heavy: by its child "Handle", or from where it stands.</summary>
    public void StartDrag(SceneObject inObject)
    {
        mDragObject = inObject;
        mHandleMarker = inObject.FindChild("Handle") is { } handle ? handle.Transform : null;
        pPlayerDragging = true;
    }

    public void StopDrag(bool inForce = false) => (mDragObject, mHandleMarker, pPlayerDragging) = (null, null, false);

    /// <summary>Here things are carried, not collected.</summary>
    public void Collect(SceneObject inObject) { }

    private void PutDown(SceneObject load)
    {
        load.SetParent(null);
        if (load.Get<Body>() is { } body)
            body.IsKinematic = false;
    }

    /// <summary>Degrees between where it looks and what it drags.</summary>
    private float GetAngleToDragged(SceneObject dragged)
    {
        var way = dragged.Transform.Position - transform.Position;
        var angle = Maths.Angle(transform.Forward, way);
        return Vector3.Dot(Vector3.Cross(way, transform.Forward), transform.Up) > 0 ? angle : -angle;
    }

    /// <summary>Its hands stay at the handle, it can't turn its back to the thing, and the thing comes along.</summary>
    private void MoveWithDragged(SceneObject dragged, Vector3 way)
    {
        var start = transform.Position;
        var next = start + way;
        if (mHandleMarker != null)
            next = Maths.MoveTowards(next, mHandleMarker.Position with { Y = next.Y }, _ObjectDragSnapPosLimit);
        mSides = mWalker.Move(next - start);
        var pull = way with { Y = 0 };
        if (Vector3.Dot(pull, dragged.Transform.Position - start) < 0)
            dragged.Transform.Position += pull;
        var angle = GetAngleToDragged(dragged);
        var excess = MathF.Abs(angle) - _ObjectDragAngleLimit;
        if (excess > 0)
            transform.Rotate(new Vector3(0, -MathF.CopySign(excess, angle), 0));
    }
}
