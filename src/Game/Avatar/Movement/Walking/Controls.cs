/*
 * Turns stick and button input into tilt, rotation, speed and actions. Steer runs these steps in
 * order and hands climbing, bouncing and flying to the other objects. Act comes last, so a jump or
 * a change of pSubState by a button follows the velocity set in the same call. mSpeed carries the
 * smoothed speed from one call to the next, and Stop clears it.
 */
namespace DEZidaz.Avatar;

/// <summary>Input handling of an avatar: stick, keys and buttons, whose effect depends on the medium.</summary>
internal sealed class Controls(AvatarController figure, Climber climber, Flyer flyer, SoftGround softGround)
{
    private readonly Skating mSkating = new();
    private float mSpeed;

    /// <param name="sideways">Stick position from -1 to 1, like the next one.</param>
    public void Steer(float sideways, float ahead)
    {
        if (!figure.pPlayerMounted && (sideways != 0 || ahead != 0))
            figure.Straighten();
        if (figure.pSubState == AvatarSubState.GLIDING)
            Tilt(sideways, ahead);
        Turn(sideways);
        // When skating, mSpeed takes this value at once, so Accelerate then blends between two
        // equal speeds and changes nothing.
        var speed = GetWishedSpeed(ahead);
        // Skates have an acceleration of their own.
        if (figure.pSubState == AvatarSubState.SKATING)
            mSpeed = speed;
        var isClimbing = figure.pSubState == AvatarSubState.WALLCLIMB;
        if (softGround.IsBouncing)
            softGround.Steer(speed);
        else if (isClimbing)
            climber.Steer(sideways, speed);
        // The climber has already set the velocity along the wall, and Accelerate would replace
        // its horizontal part.
        if (!isClimbing)
            Accelerate(speed);
        Act(sideways, ahead);
    }

    /// <summary>Approaches a speed smoothly, in the direction in which the avatar faces.</summary>
    public void Accelerate(float speed)
    {
        if (figure.IsFlyingOrGliding())
            return;
        // From 0 towards 6 with an acceleration of 10 and ticks of 0.02 seconds, this gives 1.2,
        // then 2.16. Without state data the share is 0 and the speed stays.
        mSpeed = Maths.Lerp(mSpeed, speed, (figure.pCurrentStateData?._Acceleration ?? 0) * Clock.Delta);
        // The vertical speed is added back, or this assignment would cut off a jump or a fall.
        figure.pVelocity = figure.pHeading * mSpeed + Vector3.UnitY * figure.pVelocity.Y;
    }

    public void Stop() => mSpeed = 0;

    private void Tilt(float sideways, float ahead)
    {
        if (figure._MainRoot == null || figure.pCurrentStateData is not { } data)
            return;
        var tilt = figure.pIsPlayer
            ? new Vector3(ahead * data._MaxForwardBackwardTilt, 0, -sideways * data._MaxSidewaysTilt)
            : default;
        figure._MainRoot.LocalEuler = tilt;
        if (figure.Owner.FindChild("Wing") is { } wing)
            wing.Transform.LocalEuler = tilt;
    }

    private void Turn(float sideways)
    {
        // Stored even if the avatar then isn't turned, as when flying or at the drag limit.
        figure.pRotation = figure.GetTurn(sideways);
        if (figure.pDragged is { } dragged)
        {
            // With a limit of 45 and a present angle of 40, a turn of 5 is refused, but one of 4
            // is not.
            if (MathF.Abs(figure.pRotation + dragged.GetAngle(figure.transform)) >= figure._ObjectDragAngleLimit)
                return;
        }
        else if (figure.IsFlyingOrGliding() || figure.pSubState == AvatarSubState.UWSWIMMING)
        {
            return;
        }
        figure.transform.Rotate(new Vector3(0, figure.pRotation, 0));
    }

    private float GetWishedSpeed(float ahead)
    {
        if (figure.pCurrentStateData is not { } data || figure.IsFlyingOrGliding())
            return ahead;
        if (figure.pSubState == AvatarSubState.SKATING)
            return mSkating.Push(ahead, (figure.pVelocity with { Y = 0 }).Length(), data, Clock.Delta);
        // A load slows the avatar only on foot: at full stick and a top speed of 6 it gets 3,
        // while a loaded swimmer keeps 6.
        var isOnFoot = figure.pSubState is AvatarSubState.NORMAL or AvatarSubState.DIVESUIT;
        return data.GetSpeed(ahead, figure.pPlayerCarrying && isOnFoot);
    }

    private void Act(float sideways, float ahead)
    {
        switch (figure.pSubState)
        {
            case AvatarSubState.FLYING or AvatarSubState.GLIDING:
                flyer.Fly(sideways, ahead);
                break;
            case AvatarSubState.UWSWIMMING:
                break;
            case AvatarSubState.WALLCLIMB:
                DisableFireButton();
                if (ZVInput.GetButtonDown("Jump"))
                    figure.pSubState = AvatarSubState.NORMAL;
                break;
            case AvatarSubState.SCUBA:
                DisableFireButton();
                if (figure.pState != AvatarState.ATTACK && ZVInput.GetButtonDown("Jump"))
                    figure.Straighten();
                break;
            default:
                var wantsJump = ZVInput.GetButtonDown("WingFlap") || ZVInput.GetButtonDown("Jump");
                if (wantsJump && AvAvatar.pInputEnabled && !ZVInput.GetButtonUp("WyrmlingMount"))
                    JumpOrSpin();
                break;
        }
    }

    private void JumpOrSpin()
    {
        var isSwimming = figure.pSubState == AvatarSubState.SWIMMING;
        // A swimmer needs no ground to jump unless mounted. If no jump is possible, a falling or
        // swimming avatar spins instead, but only in the listed levels.
        if (figure.OnGround() && figure.pCanJump || isSwimming && !figure.pPlayerMounted)
            figure.Jump(null);
        else if (
            (figure.pState == AvatarState.FALLING || isSwimming)
            && figure._AvatarAttackingAreas.Contains(ResourceManager.pCurrentLevel)
        )
            figure.pState = AvatarState.SPIN;
    }

    private void DisableFireButton()
    {
        if (figure.pIsPlayer && AvAvatar.pToolbar != null)
            AvAvatar.pToolbar.Send("DisableFireButton");
    }
}
