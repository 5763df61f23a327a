namespace DEZidaz;

using System.Collections;
using DEZidaz.CameraUtil;
using ZVQMiniGames.Util;

/// <summary>
/// Camera controller that follows its target smoothly and keeps as many group targets near it in view as fit, the most important first. It
/// stops when the child scrolls the camera by hand. Shifting the view for group targets only works for cameras that look toward -z.
/// </summary>
[Needs(typeof(Camera))]
public class CameraFollow : ZVBehaviour
{
    private const float SearchPeriod = 1;
    private const float OffScreenSmoothing = .5f;

    public Transform? _Target;

    /// <summary>Offset of the camera from the point that it follows.</summary>
    public Vector3 _CameraDistanceFromTarget;

    /// <summary>Keeps the camera at its own height.</summary>
    public bool _IgnoreY = true;

    /// <summary>Returns to the target after a while without input.</summary>
    public bool _EnableAutoReCenterToTarget;

    /// <summary>Seconds without input before the camera returns to the target. A hand that only rests on the screen doesn't count.</summary>
    public int _WaitBeforeReCenteringToTarget = 5;

    /// <summary>Squared distance from the destination below which the camera has arrived.</summary>
    public float _MinDistFromTargetToStopFollow = .03f;
    public bool _LookAtTarget;

    /// <summary>Lag of the camera in seconds while the target is at the edge of the screen.</summary>
    public float _SmoothingAtEdge = .2f;

    /// <summary>Lag of the camera in seconds while the target is in the middle of the screen.</summary>
    public float _SmoothingAtCenter = 2;

    private List<GroupTargetInfo> m_GroupTargets = [];

    /// <summary>Confines the camera in x and z.</summary>
    private Collider? m_CameraBounds;

    /// <summary>Extra distance by which the view is shifted when it brings in a group target.</summary>
    private float m_AdditionalOffsetBuffer = 2;

    private Camera mCamera = null!;
    private Frustum2D mFrustum = null!;
    private RangeMap mMapSpeedToDistanceRangeMap;
    private Vector2 mVisibleRadius;
    private List<GroupTargetInfo> mCurVisibleGroupTargets = [];
    private Vector2 mAdditionalOffset;
    private Vector3 mDestination;
    private Vector3 mCurrentCameraVelocity;
    private float mInactivePeriod;
    private bool mFollowTarget;
    private bool mFollowUntilReachedTarget;

    /// <summary>Objects to keep in view besides the target; callers may change the list.</summary>
    public List<GroupTargetInfo> pGroupTargets => m_GroupTargets;

    public bool pCanFollowTarget => mFollowTarget || mFollowUntilReachedTarget;

    protected override void Start()
    {
        base.Start();
        mCamera = camera!;
        var corners = GetFrustumCorners(transform.Position, mCamera, 0);
        mFrustum = new Frustum2D(corners[0], corners[1], corners[2], corners[3]);
        mVisibleRadius = new Vector2(2 * mFrustum.pMaxWidth, mFrustum.pHeight);
        mMapSpeedToDistanceRangeMap = new RangeMap
        {
            _Min = new RangeMap.Map { _Value = 0, _MappedValue = _SmoothingAtCenter },
            _Max = new RangeMap.Map { _Value = .5f, _MappedValue = _SmoothingAtEdge },
        };
    }

    protected override void Update() => CalculatePosition();

    protected override void LateUpdate()
    {
        if (_Target == null || !pCanFollowTarget)
            return;
        if (mFollowUntilReachedTarget && IsAtDestination())
        {
            mFollowTarget = mFollowUntilReachedTarget = false;
            return;
        }
        transform.Position = Maths.SmoothDamp(
            transform.Position,
            mDestination,
            ref mCurrentCameraVelocity,
            ProcessSpeedCalculation(),
            Clock.Delta
        );
        if (_LookAtTarget)
            transform.LookAt(_Target.Position);
    }

    public void StartFollow()
    {
        mAdditionalOffset = default;
        mCurVisibleGroupTargets = [];
        mInactivePeriod = 0;
        StopRoutines();
        StartRoutine(FindVisiblePoints());
        mFollowTarget = true;
        mFollowUntilReachedTarget = false;
    }

    /// <summary>Stops following the target as soon as the camera has reached it.</summary>
    public void StopFollow()
    {
        mFollowTarget = false;
        mFollowUntilReachedTarget = true;
    }

    /// <summary>Moves the camera to the target once, without following it further; jumps there if forced.</summary>
    public void GotoTarget(bool force)
    {
        if (force)
            transform.Position = mDestination = GetDestination();
        else if (!mFollowTarget)
            mFollowUntilReachedTarget = true;
    }

    /// <summary>Called when the child scrolls the camera, which then stops following.</summary>
    public void OnObjectScroll(Vector2 direction) => mFollowTarget = mFollowUntilReachedTarget = false;

    public Vector3 GetOffsetFromTarget() => _CameraDistanceFromTarget;

    public IEnumerator WaitForFrames(int frameCount)
    {
        for (; frameCount > 0; frameCount--)
            yield return null;
    }

    public virtual void CalculatePosition()
    {
        if (_Target == null)
            return;
        if (_EnableAutoReCenterToTarget)
        {
            if (Inputs.AnyBusy)
                mInactivePeriod = 0;
            mInactivePeriod += Clock.Delta;
            if (mInactivePeriod >= _WaitBeforeReCenteringToTarget)
            {
                if (IsAtDestination())
                {
                    mFollowTarget = mFollowUntilReachedTarget = false;
                    return;
                }
                mFollowTarget = true;
                mInactivePeriod = 0;
            }
        }
        if (pCanFollowTarget)
            mDestination = GetDestination();
    }

    public Vector3 GetDestination()
    {
        var place = CalculateCenterpoint() + _CameraDistanceFromTarget;
        place.Y = _IgnoreY || _Target == null ? transform.Position.Y : _Target.Position.Y + _CameraDistanceFromTarget.Y;
        if (m_CameraBounds == null)
            return place;
        var min = m_CameraBounds.WorldBox.Min;
        var max = m_CameraBounds.WorldBox.Max;
        return place with { X = Math.Clamp(place.X, min.X, max.X), Z = Math.Clamp(place.Z, min.Z, max.Z) };
    }

    public Vector3 CalculateCenterpoint()
    {
        if (_Target == null)
            return transform.Position - _CameraDistanceFromTarget;
        if (m_GroupTargets.Count == 0)
            return _Target.Position;
        mAdditionalOffset = default;
        var near = mCurVisibleGroupTargets.Where(one => one._Object != null).Select(one => one._Object!).ToList();
        var box = BoxAround(GetPointsToEncapsulate(near, ref mAdditionalOffset));
        return box.Center + new Vector3(mAdditionalOffset.X, 0, mAdditionalOffset.Y);
    }

    /// <summary>Returns the objects that fit into the view together, and the shift of the view that this takes.</summary>
    public List<Transform> GetPointsToEncapsulate(List<Transform> objectsToBound, ref Vector2 withOffset)
    {
        withOffset = default;
        var box = BoxAround(objectsToBound);
        var from = box.Center + _CameraDistanceFromTarget;
        if (_IgnoreY)
            from.Y = box.Center.Y + transform.Position.Y;
        var ground = box.Min.Y;
        var corners = GetFrustumCorners(from, mCamera, ground);
        mFrustum.UpdatePoints(corners[0], corners[1], corners[2], corners[3]);
        var side = transform.Forward.Z < 0 ? -1 : 1;
        var accepted = new List<Transform>();
        // Ground points of the accepted objects, which have to stay in view when it shifts for another one.
        var seen = new List<Vector2>();
        foreach (var one in objectsToBound)
        {
            if (!MeetGround(from, one.Position - from, ground, out var point))
                continue;
            if (!mFrustum.Contains(point))
            {
                var shift = mFrustum.FindNearestPoint(point) - point;
                if (shift != default)
                    shift += Vector2.Normalize(shift) * m_AdditionalOffsetBuffer;
                shift *= side;
                mFrustum.Translate(shift);
                if (!seen.TrueForAll(mFrustum.Contains))
                {
                    mFrustum.Translate(-shift);
                    continue;
                }
                withOffset += shift;
            }
            accepted.Add(one);
            seen.Add(point);
        }
        return accepted;
    }

    /// <summary>
    /// Intersects the corners of the view with the ground. Returns x and z of bottom left, top left, top right and bottom right; a ray that
    /// misses the ground ends at the far plane.
    /// </summary>
    public List<Vector2> GetFrustumCorners(Vector3 position, Camera cam, float height)
    {
        var up = MathF.Tan(cam.FieldOfView / 2 * Maths.DegreesToRadians);
        var right = up * cam.Aspect;
        var corners = new List<Vector2>(4);
        foreach (var (x, y) in new[] { (-right, -up), (-right, up), (right, up), (right, -up) })
        {
            var way = cam.Transform.DirectionToWorld(new Vector3(x, y, 1));
            if (
                !MeetGround(position, way, height, out var corner)
                || Vector2.Distance(corner, new Vector2(position.X, position.Z)) > cam.Far
            )
            {
                var end = position + Vector3.Normalize(way) * cam.Far;
                corner = new Vector2(end.X, end.Z);
            }
            corners.Add(corner);
        }
        return corners;
    }

    public bool IsInsideVisibleRadius(Vector3 point, Vector2 visibleRadius, Vector3 center) =>
        IsInsideVisibleRadius(new Vector2(point.X, point.Z), visibleRadius, new Vector2(center.X, center.Z));

    /// <summary>Rough test for an ellipse, in whole numbers; accepts a little more than the exact one.</summary>
    public bool IsInsideVisibleRadius(Vector2 point, Vector2 visibleRadius, Vector2 center)
    {
        return Share(point.X - center.X, visibleRadius.X) + Share(point.Y - center.Y, visibleRadius.Y) < 2;

        static long Share(double away, double width)
        {
            var most = (long)(width * .5 * width * .5);
            return most == 0 ? 0 : (long)(away * away) / most;
        }
    }

    /// <summary>Returns the lag of the camera in seconds, which is shorter the nearer the target is to the edge of the screen.</summary>
    public float ProcessSpeedCalculation()
    {
        var seen = mCamera.WorldToViewport(_Target!.Position);
        if (seen.Z <= 0 || seen.X is < 0 or >= 1 || seen.Y is < 0 or >= 1)
            return OffScreenSmoothing;
        var away = Math.Max(Math.Abs(.5f - seen.X), Math.Abs(.5f - seen.Y));
        var time = mMapSpeedToDistanceRangeMap.GetMappedValue(away);
        return time < _SmoothingAtEdge ? _SmoothingAtEdge : Math.Min(time, _SmoothingAtCenter);
    }

    private static bool MeetGround(Vector3 from, Vector3 way, float height, out Vector2 point)
    {
        var steps = way.Y == 0 ? -1 : (height - from.Y) / way.Y;
        var met = from + way * steps;
        point = new Vector2(met.X, met.Z);
        return steps > 0;
    }

    private bool IsAtDestination() =>
        Vector3.DistanceSquared(transform.Position, mDestination) < _MinDistFromTargetToStopFollow;

    private Bounds BoxAround(List<Transform> objects)
    {
        var box = new Bounds(_Target!.Position, Vector3.Zero);
        foreach (var one in objects)
            box = box.Including(one.Position);
        return box;
    }

    private IEnumerator FindVisiblePoints()
    {
        while (true)
        {
            yield return null;
            if (m_GroupTargets.Count == 0 || _Target == null)
                continue;
            mCurVisibleGroupTargets =
            [
                .. m_GroupTargets
                    .Where(one =>
                        one._Object != null
                        && IsInsideVisibleRadius(one._Object.Position, mVisibleRadius, _Target.Position)
                    )
                    .OrderByDescending(one => one._Priority),
            ];
            yield return Wait.Seconds(SearchPeriod);
        }
    }

    /// <summary>Object that the camera keeps in view besides its target, if possible.</summary>
    [SceneRecord]
    public class GroupTargetInfo
    {
        public Transform? _Object;

        /// <summary>Higher values are more important.</summary>
        public int _Priority;

        public GroupTargetInfo() { }

        public GroupTargetInfo(Transform inObject, int inPriority)
        {
            _Object = inObject;
            _Priority = inPriority;
        }
    }
}
