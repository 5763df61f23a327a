/*
 * Moves the character through a state machine kept in Stage. Prepare has to run first, since it
 * picks the starting stage; GoOn then advances the flight tick by tick. Jump and flutter climb
 * through Rise, Fly steers to the goal, and Land descends to mMoveToPosition. Speed and the start
 * and end positions are kept on the body, not here.
 */
namespace DEZidaz.Pet;

/// <summary>Flight of a character to a target: jump, flutter up, fly and land.</summary>
internal sealed class PetFlight(Character body)
{
    public Character_FlyStage Stage { get; private set; }

    /// <summary>Height above the ground, in meters.</summary>
    public float Height { get; private set; }

    /// <summary>Prepares a take-off, or skips it if the character is in the air already.</summary>
    public void Prepare()
    {
        var ground = body.GetGroundHeight();
        // With the ground at 2 and a _FlyHeight of 3, a character at 5.5 starts in the fly stage,
        // while one at exactly 5 still jumps.
        if (body._Hover || ground + body._FlyHeight < body.transform.Position.Y)
        {
            Stage = Character_FlyStage.fly;
            Height = body._FlyHeight;
            body.Speed = body._FlySpeed;
            return;
        }
        Stage = Character_FlyStage.jump;
        Height = 0;
        // Rise adds Height to this point, so it has to lie on the ground; X and Z are left as they
        // are.
        body.mMoveFromPosition.Y = ground;
    }

    /// <summary>Called every tick of the flight.</summary>
    public void GoOn(Transform goal)
    {
        // Otherwise the walking animation would go on in the air.
        body.pAnimator?.SetFloat(Character.SpeedParameter, 0);
        switch (Stage)
        {
            case Character_FlyStage.jump:
                if (Rise(body._JumpHeight))
                    Begin(Character_FlyStage.flutter);
                break;
            case Character_FlyStage.flutter:
                // Height carries over from the jump, so this climbs only the remaining distance.
                if (!Rise(body._FlyHeight))
                    break;
                Begin(Character_FlyStage.fly);
                body.Speed = body._FlySpeed;
                break;
            case Character_FlyStage.fly:
                Fly(goal);
                break;
            case Character_FlyStage.landing:
                Land(goal);
                break;
        }
    }

    /// <summary>Rises vertically; returns true at the given height.</summary>
    private bool Rise(float height)
    {
        // Capped, so that the last tick reaches the height exactly: .95 plus a step of .1 gives 1
        // for a height of 1.
        Height = Math.Min(Height + Clock.Delta * body._TakeOffSpeed, height);
        body.transform.Position = body.mMoveFromPosition + Vector3.UnitY * Height;
        return Height >= height;
    }

    private void Begin(Character_FlyStage stage)
    {
        Stage = stage;
        body.PlayFlyAnimation(stage);
    }

    private void Fly(Transform goal)
    {
        body.StepWithoutPath(goal, body.Speed);
        if (body.ObjectWithinRange2D(goal, 0))
        {
            body.Speed = 0;
            Height = 0;
            Begin(Character_FlyStage.landing);
            // Leaves before the speed is computed below, which would replace the zero.
            return;
        }
        body.Speed = body._VarSpeed
            ? Haste.SpeedFor(
                Vector3.Distance(body.mMoveToPosition, body.transform.Position),
                body._VarMinDist,
                body._FlySpeed,
                body._MaxFlySpeed
            )
            : Math.Min(body._FlySpeed, body._MaxFlySpeed);
        body.CheckTargetMovedAway();
    }

    private void Land(Transform goal)
    {
        var way = body.mMoveToPosition - body.transform.Position;
        if (way.Length() >= body._MoveEndRange)
        {
            body.transform.Position += Haste.Descend(way, body._TakeOffSpeed * Clock.Delta);
            return;
        }
        // Within _MoveEndRange the rest is closed in one step. If CheckMoveToDone returns false, a
        // new move to the same goal begins.
        body.transform.Position = body.mMoveToPosition;
        if (!body.CheckMoveToDone())
            body.DoMoveTo(goal, body.mEndAlign, true);
    }
}
