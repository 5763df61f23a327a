namespace DEZidaz.Avatar;

/// <summary>
/// Trigger colliders round an avatar: one that projectiles hit, and one for taps. Both are bigger while the avatar rides.
/// </summary>
internal sealed class TouchZones(AvatarController figure)
{
    /// <summary>Radius of the target for projectiles while riding, in meters.</summary>
    private const float RiderSize = 1.5f;

    /// <summary>Radius of the target for projectiles on foot, in meters.</summary>
    private const float WalkerSize = 1;

    private SphereCollider? mTarget;
    private CapsuleCollider? mHandle;

    public void MakeTarget()
    {
        mTarget = new SceneObject("ProjCollider", figure.Owner) { Layer = Layers.IgnoreRaycast }.Add<SphereCollider>();
        mTarget.IsTrigger = true;
    }

    public void MakeHandle()
    {
        const string Name = AvatarController.AVATAR_CSM_COLLIDER_TAG;
        var body = figure._MainRoot == null ? figure.Owner : figure._MainRoot.Owner;
        mHandle = new SceneObject(Name, body) { Tag = Name, Layer = Layers.Number("Avatar") }.Add<CapsuleCollider>();
        mHandle.Radius = figure._CSMColliderRadius;
        mHandle.IsTrigger = true;
    }

    public void Fit(bool isRider)
    {
        if (mTarget != null)
        {
            mTarget.Center = Vector3.UnitY * (isRider ? RiderSize : WalkerSize / 2);
            mTarget.Radius = isRider ? RiderSize : WalkerSize;
        }
        if (mHandle != null)
        {
            mHandle.Transform.LocalPosition = isRider
                ? figure._CSMColliderMountedPosition
                : figure._CSMColliderUnmountedPosition;
            mHandle.Height = isRider ? figure._CSMColliderMountedHeight : figure._CSMColliderUnmountedHeight;
        }
    }
}
