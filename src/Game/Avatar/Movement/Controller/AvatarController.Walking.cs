namespace DEZidaz.Avatar;

/// <summary>Walks to where the finger taps.</summary>
public partial class AvatarController
{
    /// <summary>Metres to a goal that gets an arrow.</summary>
    private const float FarGoal = 10;
    private const float AtGoal = .2f;
    private const float GoalProbe = 100;
    private const float PathPiece = .3f;

    private readonly DetourFinder mDetours = new();

    /// <summary>Where the finger sent it last; also leads it up and down a wall.</summary>
    private RayHit? mTapped;

    /// <summary>A second finger came down since the first.</summary>
    private bool mIsPinch;

    /// <summary>What it is on its way to use.</summary>
    public SceneObject? pActivateObject => mActivateObject;

    public void MouseUpdate()
    {
        if (!pIsPlayer)
            ZVDebug.LogError("MouseUpdate should only be used on the current player!");
        mIsPinch = Inputs.Touches.Count > 1 || mIsPinch && Inputs.Touches is [{ Phase: not TouchPhase.Began }];
        if (
            ZVInput.GetButtonUp("MouseLeft")
            && !mIsPinch
            && AvAvatar.pAvatarCam.OrNull()?.Get<AvatarCamera>() is not { pIsPulled: true }
            && !AvAvatar.IsFlying()
        )
            WalkToTap(ZVInput.mousePosition);
        if (mSpline is null)
            return;
        base.Update();
        if (!mEndReached)
            return;
        var path = mSpline;
        if (mActivateObject != null)
            mActivateObject.Send("OnActivate");
        if (ReferenceEquals(path, mSpline))
            ClearSpline();
    }

    /// <summary>Sends it to a point, round whatever stands in its way.</summary>
    public void MoveTo(Vector3 inTarget)
    {
        if (Get<AvatarNavMeshAgent>() is { } agent)
        {
            agent.pMessageObject = pEndSplineMessageObject;
            agent.pTargetPos = inTarget;
            agent.Enabled = true;
        }
        else
        {
            FindPath(transform.Position, inTarget);
            mSpline!.GetPosQuatByDist(LinearLength, out var goal, out _);
            var ground = Utilities.GetGroundHeight(goal + Vector3.UnitY * GoalProbe, 2 * GoalProbe);
            if (float.IsFinite(ground))
                goal.Y = ground + .01f;
            ShowGoal(goal);
            mActivateObject = null;
        }
        AvAvatar.pState = AvatarState.IDLE;
    }

    /// <summary>Walks to a point and uses something there. Until then, and in that moment, the thing is its goal.</summary>
    public void MoveTo(Vector3 inTarget, SceneObject inActivate)
    {
        MoveTo(inTarget);
        mActivateObject = inActivate;
    }

    /// <summary>A straight way, unless something stands there.</summary>
    public bool FindPath(Vector3 inStart, Vector3 inEnd)
    {
        mTapped = null;
        var points = Divide(mDetours.Find(mWalker, inStart, inEnd, _Height));
        var path = new Spline(points.Count, false, true, true, false);
        for (var i = 0; i < points.Count; i++)
            path.SetControlPoint(i, points[i], Quaternion.Identity, 0);
        path.RecalculateSpline();
        SetSpline(path);
        Speed = pMaxForwardSpeed;
        // The finger that has sent it taps nothing else.
        ZVInput.ResetInputAxes();
        return true;
    }

    /// <summary>Hears of a clicked thing: it goes there and uses it.</summary>
    public void OnClick(SceneObject inObject)
    {
        if (
            _ControlMode is not (AvatarControlMode.MOUSE or AvatarControlMode.BOTH)
            || inObject.Get<ObjectClickable>() is not { } clickable
        )
            return;
        if (
            clickable._Range == 0
            || Vector3.Distance(transform.Position, inObject.Transform.Position) <= clickable._Range
        )
            return;
        var goal = inObject.Transform.Position + inObject.Transform.DirectionToWorld(clickable._Offset);
        if (((goal - transform.Position) with { Y = 0 }).Length() < AtGoal)
        {
            inObject.Send("OnActivate");
            return;
        }
        FindPath(transform.Position, goal);
        pState = AvatarState.IDLE;
        mActivateObject = inObject;
    }

    /// <summary>Taps on what stands nearer to the viewer than the avatar don't send it, unless it hangs above that.</summary>
    private void WalkToTap(Vector3 tap)
    {
        if (AvAvatar.pAvatarCam == null || AvAvatar.pAvatarCam.Get<Camera>() is not { } view)
            return;
        if (tap.X < 0 || tap.X > Screen.Width || tap.Y < 0 || tap.Y > Screen.Height)
            return;
        var isClimbing = mSubState == AvatarSubState.WALLCLIMB;
        if (Pointers.IsOverCanvas() || !isClimbing && tap.Y <= view.WorldToScreen(transform.Position).Y)
            return;
        // The zone before a wall is no place to go to.
        var layers = (LayerMask)(view.Layers & ~LayerMask.Of("Avatar", "Ignore Raycast", "IgnoreGroundRay"));
        if (!PhysicsWorld.Ray(view.ScreenRay(new Vector2(tap.X, tap.Y)), out var hit, mask: layers))
            return;
        if (hit.Collider.Get<ObjectClickable>() != null)
            return;
        if (!isClimbing)
            MoveTo(hit.Point);
        mTapped = hit;
    }

    /// <summary>Through corners far apart the spline would swing out and lead it back and forth.</summary>
    private static List<Vector3> Divide(List<Vector3> corners)
    {
        if (corners.Count == 2)
            return corners;
        List<Vector3> points = [corners[0]];
        foreach (var (from, to) in corners.Zip(corners.Skip(1)))
        {
            var pieces = Math.Max((int)MathF.Ceiling(Vector3.Distance(from, to) / PathPiece), 1);
            for (var i = 1; i <= pieces; i++)
                points.Add(Vector3.Lerp(from, to, (float)i / pieces));
        }
        return points;
    }

    private void ShowGoal(Vector3 goal)
    {
        if (mProperties == null)
            return;
        if (mProperties._NavTarget != null)
            MakeMarker(mProperties._NavTarget).Transform.Position = goal;
        if (mProperties._NavArrow == null || ((goal - transform.Position) with { Y = 0 }).Length() <= FarGoal)
            return;
        MakeMarker(mProperties._NavArrow).Transform.Position += goal;
    }

    private static SceneObject MakeMarker(Template template)
    {
        var marker = template.Copy();
        marker.Name = template.Name;
        return marker;
    }
}
