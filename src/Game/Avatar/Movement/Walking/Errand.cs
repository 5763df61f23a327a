namespace DEZidaz.Avatar;

/// <summary>Order to walk somewhere: sends the avatar to where a finger has tapped, around obstacles, and uses an object there.</summary>
internal sealed class Errand(AvatarController figure)
{
    /// <summary>Distance in meters from which on a goal gets an arrow.</summary>
    private const float FarGoal = 10;
    private const float AtGoal = .2f;
    private const float GoalProbe = 100;

    /// <summary>Height of the marker above the ground in meters, so that it is visible.</summary>
    private const float GoalHeight = .01f;

    private readonly DetourFinder mDetours = new();

    /// <summary>True if a second finger has come down since the first one.</summary>
    private bool mIsPinch;

    /// <summary>Point that was tapped last, which also leads the avatar up and down a wall.</summary>
    public RayHit? Tapped { get; set; }

    /// <summary>Object that the avatar is on its way to use, or null.</summary>
    public SceneObject? Thing { get; set; }

    /// <summary>Sends the avatar when a finger is lifted, unless that has pinched or turned the view.</summary>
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

    /// <summary>Sends the avatar to a point, and shows a marker there.</summary>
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

    /// <summary>Sends the avatar to use an object. Objects nearby handle their clicks themselves.</summary>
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
        // The tap that has sent the avatar must have no other effect.
        ZVInput.ResetInputAxes();
    }

    /// <summary>Called when the avatar has arrived.</summary>
    public void Use()
    {
        if (Thing != null)
            Thing.Send("OnActivate");
    }

    /// <summary>Continues where a wall ends, if the finger has tapped a point beyond it.</summary>
    public void GoOnFromWall()
    {
        var goal = Tapped;
        Tapped = null;
        if (goal is not { } place || place.Normal.Y <= AvatarController.SteepestLean)
            return;
        GoTo(place.Point);
        Tapped = goal;
    }

    /// <summary>
    /// Follows a tap on the world. A tap below the avatar on the screen, which is nearer to the viewer, doesn't send it, unless it is
    /// climbing.
    /// </summary>
    private void FollowTap(Vector3 tap)
    {
        if (AvAvatar.pAvatarCam == null || AvAvatar.pAvatarCam.Get<Camera>() is not { } view)
            return;
        if (tap.X < 0 || tap.X > Screen.Width || tap.Y < 0 || tap.Y > Screen.Height)
            return;
        var isClimbing = figure.pSubState == AvatarSubState.WALLCLIMB;
        if (Pointers.IsOverCanvas() || !isClimbing && tap.Y <= view.WorldToScreen(figure.transform.Position).Y)
            return;
        // The trigger zone in front of a wall isn't a place to go to.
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
