/*
 * Moves an avatar along a wall while its pSubState is WALLCLIMB. TakeHold snaps it to the wall and
 * sets that state, Steer turns input or a tapped goal into a velocity, and ClimbOn corrects the
 * position against the wall or ends the climb. A pull-up spans two calls: PullUp stores the ledge
 * and pauses the avatar, and StandOnLedge, scheduled by name through the controller, finishes it.
 */
namespace DEZidaz.Avatar;

/// <summary>Wall climbing: the avatar takes hold of a wall, goes where keys or a finger lead it, and pulls itself up at the top.</summary>
internal sealed class Climber(AvatarController figure, Errand errand)
{
    private Vector3 mLedge;

    private AvatarWallClimbParams Settings => figure._WallClimbParams;
    private Vector3 Chest => figure.transform.Position + figure.transform.Up * figure._Height;

    /// <summary>Takes hold of the wall into which the avatar walks.</summary>
    public void TakeHold()
    {
        var place = figure.transform;
        if (
            place.DirectionToLocal(figure.pVelocity).Z <= figure.pRestThreshold
            || !ClimbingWall.IsAhead(Chest, place.Forward, out var wall)
        )
            return;
        // Without a spline, an old tapped goal is dropped, so that Steer won't follow it. With a
        // spline and a tapped goal, walls other than the tapped object are passed by.
        if (figure.mSpline is null)
            errand.Tapped = null;
        else if (errand.Tapped is { } goal && !ReferenceEquals(goal.Collider.Owner, wall.Collider.Owner))
            return;
        // The normal points out of the wall, so facing it squarely gives 180 - 180 = 0, and an
        // angle of 150 between the two directions gives 30.
        if (180 - Maths.Angle(place.Forward, wall.Normal) > Settings._AttachAngle)
            return;
        place.Position = wall.Point + wall.Normal * Settings._AttachOffset - place.Up * figure._Height;
        place.Forward = -wall.Normal;
        figure.ClearSpline();
        figure.pVelocity = default;
        figure.pSubState = AvatarSubState.WALLCLIMB;
    }

    /// <summary>Climbs as the keys say, or else to where the finger has tapped.</summary>
    public void Steer(float sideways, float speed)
    {
        var data = figure.pCurrentStateData!;
        var place = figure.transform;
        if (sideways != 0 || speed != 0)
        {
            errand.Tapped = null;
        }
        else if (errand.Tapped is { } goal)
        {
            var way = place.DirectionToLocal(goal.Point - place.Position - place.Up * figure._Height);
            (sideways, speed) = ClimbingWall.Follow(way, Settings._AttachOffset, data);
        }
        // With an acceleration of 10 and a tick of 0.02 seconds, a fifth of the missing speed is
        // gained. The local Z of 0 below drops motion towards the wall or away from it.
        var share = data._Acceleration * Clock.Delta;
        var own = place.DirectionToLocal(figure.pVelocity);
        figure.pVelocity = place.DirectionToWorld(
            new Vector3(Maths.Lerp(own.X, sideways * data._MinForwardSpeed, share), Maths.Lerp(own.Y, speed, share), 0)
        );
    }

    /// <summary>Keeps the avatar at the wall. At the top it pulls itself up, at the side it falls off.</summary>
    public void ClimbOn()
    {
        var place = figure.transform;
        if (ClimbingWall.IsInReach(Chest, figure.pHeading, Settings._RaycastDistance, out var wall))
        {
            // Inside the zone but with no surface hit, the avatar keeps its place and goes on
            // climbing.
            if (wall is not { } hold)
                return;
            // The direction must be set first, since the next step converts the offset with it:
            // local -Z then points away from the wall.
            place.Forward = -hold.Normal;
            place.Position =
                hold.Point + place.DirectionToWorld(new Vector3(0, -figure._Height, -Settings._AttachOffset));
        }
        else if (figure.pVelocity.Y > figure.pRestThreshold && FindLedge() is { } ledge)
        {
            PullUp(ledge);
        }
        else
        {
            figure.pSubState = AvatarSubState.NORMAL;
        }
    }

    /// <summary>Called at the foot of the wall.</summary>
    public void StepOff()
    {
        figure.pSubState = AvatarSubState.NORMAL;
        errand.GoOnFromWall();
    }

    /// <summary>Called at the end of a pull-up.</summary>
    public void StandOnLedge()
    {
        figure.transform.Position = mLedge;
        figure.pSubState = AvatarSubState.NORMAL;
        figure.pState = AvatarState.IDLE;
        if (figure.pIsPlayer)
            AvAvatar.pInputEnabled = true;
        if (figure.Owner.GetBelow<ClipPlayer>() is { } player)
            player.Stop();
        errand.GoOnFromWall();
    }

    /// <summary>
    /// Looks from one controller height above the feet, and slightly ahead, for ground to stand on;
    /// null if there is none.
    /// </summary>
    private Vector3? FindLedge()
    {
        var place = figure.transform;
        var height = figure.pController.Height;
        var way = place.Up * height + place.Forward * Settings._PullUpForwardDistance;
        return Feet.FindGround(place.Position + way, height, out var ground) ? ground.Point : null;
    }

    private void PullUp(Vector3 ledge)
    {
        mLedge = ledge;
        figure.pVelocity = default;
        figure.StandUpright();
        if (figure.pIsPlayer)
            AvAvatar.pInputEnabled = false;
        figure.pCurrentAnim = figure.pCurrentStateData?._StateAnims._Idle ?? "";
        AvAvatar.PlayAnim(figure.Owner, Settings._PullUpAnim, WrapMode.Clamp);
        figure.pState = AvatarState.PAUSED;
        var clip = figure.Owner.GetBelow<ClipPlayer>() is { } player ? player.Find(Settings._PullUpAnim) : null;
        // Without a clip the delay is 0, so the pull-up still ends and StandOnLedge gives back the
        // input that was disabled above.
        figure.CallLater(nameof(AvatarController.StandOnLedge), clip == null ? 0 : clip.Length);
    }
}
