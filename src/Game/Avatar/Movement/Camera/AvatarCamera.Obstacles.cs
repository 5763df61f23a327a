namespace DEZidaz.Avatar;

/// <summary>Part of the class that keeps the camera in front of walls and above the water.</summary>
public partial class AvatarCamera
{
    private const double CheckPause = .25;

    /// <summary>In meters; from any closer, the view would be full of hair.</summary>
    private const float NearestView = 1.8f;

    private static readonly LayerMask PassedLayers = ~LayerMask.Of(
        "Avatar",
        "MMOAvatar",
        "Collectibles",
        "Ignore Raycast",
        "IgnoreGroundRay",
        "DraggedObject",
        "Marker",
        "Furniture",
        "2DNGUI",
        "3DNGUI"
    );

    private Vector3 mCollisionOffset;
    private float mCollideTween;
    private float mLastCollisionCheckDist;
    private bool mLastCollisionHitSomething;
    private double mLastCollisionCheckTime;

    /// <summary>Looks for an obstacle between two points, and moves the end in front of it.</summary>
    public bool CollisionCheck(Vector3 inStart, ref Vector3 ioEnd)
    {
        var way = ioEnd - inStart;
        if (way.LengthSquared() < 1e-8f)
            return false;
        var direction = Vector3.Normalize(way);
        if (Platform.IsMobile() && Clock.Real - mLastCollisionCheckTime < CheckPause)
        {
            if (mLastCollisionHitSomething)
                ioEnd = inStart + direction * mLastCollisionCheckDist;
            return mLastCollisionHitSomething;
        }
        mLastCollisionCheckTime = Clock.Real;
        mLastCollisionHitSomething =
            !_IgnoreCollision && FindObstacle(new Ray(inStart, direction), way.Length(), out mLastCollisionCheckDist);
        if (mLastCollisionHitSomething)
            ioEnd = inStart + direction * mLastCollisionCheckDist;
        return mLastCollisionHitSomething;
    }

    /// <summary>
    /// Sweeps a sphere along a ray to find the first obstacle. Triggers don't count, except for water while the avatar isn't diving.
    /// </summary>
    private bool FindObstacle(Ray way, float length, out float distance)
    {
        distance = 0;
        while (
            PhysicsWorld.SphereSweep(
                way with
                {
                    Origin = way.Origin + way.Direction * distance,
                },
                _CollisionRadius,
                out var hit,
                length - distance,
                PassedLayers
            )
        )
        {
            distance += hit.Distance;
            var isWater =
                hit.Collider.Owner.Layer == Layers.Number("Water") && AvAvatar.pSubState != AvatarSubState.UWSWIMMING;
            if (!hit.Collider.IsTrigger || isWater)
                return true;
            distance += _CollisionRadius;
            if (distance >= length)
                break;
        }
        return false;
    }

    /// <summary>
    /// Raises the camera if a wall close behind the avatar leaves too little distance, so that it looks down on the avatar.
    /// </summary>
    private Vector3 RiseAbove(Vector3 look, Vector3 end)
    {
        var missing = NearestView - Vector3.Distance(look, end);
        if (missing <= 0)
            return end;
        var way = end + Vector3.UnitY * missing - look;
        var direction = Vector3.Normalize(way);
        return look
            + direction * (FindObstacle(new Ray(look, direction), way.Length(), out var free) ? free : way.Length());
    }

    private void KeepBeforeObstacles(Vector3 look)
    {
        var end = mOffset;
        if (!CollisionCheck(look, ref end))
        {
            mCollisionOffset *= .9f;
            mCollideTween = 0;
            return;
        }
        end = RiseAbove(look, end);
        mCollideTween = Math.Min(mCollideTween + .2f, 1);
        mCollisionOffset = (end - mOffset) * (mCollideTween * mCollideTween * (3 - 2 * mCollideTween));
    }
}
