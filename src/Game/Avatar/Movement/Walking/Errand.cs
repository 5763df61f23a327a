namespace DEZidaz.Avatar;

/// <summary>Where a finger has sent a figure, round whatever stands in its way, and what it is to use there.</summary>
internal sealed class Errand(AvatarController figure)
{
    /// <summary>Metres to a goal that gets an arrow.</summary>
    private const float FarGoal = 10;
    private const float AtGoal = .2f;
    private const float GoalProbe = 100;

    /// <summary>Metres above the ground, so that a goal is seen.</summary>
    private const float GoalHeight = .01f;

    private readonly DetourFinder mDetours = new();

    /// <summary>A second finger came down since the first.</summary>
    private bool mIsPinch;

    /// <summary>What the finger touched last; also leads it up and down a wall.</summary>
    public RayHit? Tapped { get; set; }

    /// <summary>What it is on its way to use.</summary>
    public SceneObject? Thing { get; set; }

    /// <summary>A finger that is lifted sends it, unless it has pinched or pulled the view.</summary>
    public void HearFinger()
    {
        mIsPinch = Inputs.Touches.Count > 1 || mIsPinch && Inputs.Touches is [{ Phase: not TouchPhase.Began }];
        if (
            ZVInput.GetButtonUp("MouseLeft")
            && !mIsPinch
            && AvatarController.pCamera is not { pIsPulled: true }
            && !AvAvatar.IsFlying()
        )
            FollowTap(ZVInput.mousePosition);
    }

    /// <summary>Also marks the goal.</summary>
    public void GoTo(Vector3 target)
    {
        if (figure.Get<AvatarNavMeshAgent>() is { } agent)
        {
            agent.pMessageObject = figure.pEndSplineMessageObject;
            agent.pTargetPos = target;
            agent.Enabled = true;
        }
        else
        {
            FindWay(figure.transform.Position, target);
            figure.mSpline!.GetPosQuatByDist(figure.LinearLength, out var goal, out _);
            var ground = Utilities.GetGroundHeight(goal + Vector3.UnitY * GoalProbe, 2 * GoalProbe);
            if (float.IsFinite(ground))
                goal.Y = ground + GoalHeight;
            if (figure.pProperties != null)
                figure.pProperties.ShowGoal(goal, figure.GetWayOnGround(goal).Length() > FarGoal);
            Thing = null;
        }
        AvAvatar.pState = AvatarState.IDLE;
    }

    /// <summary>Nearby things hear of a click themselves.</summary>
    public void GoToUse(ObjectClickable clickable)
    {
        var thing = clickable.Transform;
        var here = figure.transform.Position;
        if (clickable._Range == 0 || Vector3.Distance(here, thing.Position) <= clickable._Range)
            return;
        var goal = thing.Position + thing.DirectionToWorld(clickable._Offset);
        if (figure.GetWayOnGround(goal).Length() < AtGoal)
        {
            thing.Owner.Send("OnActivate");
            return;
        }
        FindWay(here, goal);
        figure.pState = AvatarState.IDLE;
        Thing = thing.Owner;
    }

    public void FindWay(Vector3 start, Vector3 end)
    {
        Tapped = null;
        figure.SetSpline(mDetours.FindPath(figure.pController, start, end, figure._Height));
        figure.Speed = figure.pMaxForwardSpeed;
        // The finger that has sent it taps nothing else.
        ZVInput.ResetInputAxes();
    }

    /// <summary>It has arrived.</summary>
    public void Use()
    {
        if (Thing != null)
            Thing.Send("OnActivate");
    }

    /// <summary>Goes on where a wall ends, if the finger has pointed further than that.</summary>
    public void GoOnFromWall()
    {
        var goal = Tapped;
        Tapped = null;
        if (goal is not { } place || place.Normal.Y <= AvatarController.SteepestLean)
            return;
        GoTo(place.Point);
        Tapped = goal;
    }

    /// <summary>Taps on what stands nearer to the viewer than the figure don't send it, unless it hangs above that.</summary>
    private void FollowTap(Vector3 tap)
    {
        if (AvAvatar.pAvatarCam == null || AvAvatar.pAvatarCam.Get<Camera>() is not { } view)
            return;
        if (tap.X < 0 || tap.X > Screen.Width || tap.Y < 0 || tap.Y > Screen.Height)
            return;
        var isClimbing = figure.pSubState == AvatarSubState.WALLCLIMB;
        if (Pointers.IsOverCanvas() || !isClimbing && tap.Y <= view.WorldToScreen(figure.transform.Position).Y)
            return;
        // The zone before a wall is no place to go to.
        var layers = (LayerMask)(view.Layers & ~LayerMask.Of("Avatar", "Ignore Raycast", "IgnoreGroundRay"));
        if (!PhysicsWorld.Ray(view.ScreenRay(new Vector2(tap.X, tap.Y)), out var hit, mask: layers))
            return;
        if (hit.Collider.Get<ObjectClickable>() != null)
            return;
        if (!isClimbing)
            GoTo(hit.Point);
        Tapped = hit;
    }
}
