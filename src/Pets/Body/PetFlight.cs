namespace DEZidaz.Pet;

/// <summary>A character flies to a thing: it jumps, flutters up, flies there and lands.</summary>
internal sealed class PetFlight(Character body)
{
    public Character_FlyStage Stage { get; private set; }

    /// <summary>Metres above the ground.</summary>
    public float Height { get; private set; }

    /// <summary>It rises from where it stands, unless it is up there already.</summary>
    public void Prepare()
    {
        var ground = body.GetGroundHeight();
        if (body._Hover || ground + body._FlyHeight < body.transform.Position.Y)
        {
            Stage = Character_FlyStage.fly;
            Height = body._FlyHeight;
            body.Speed = body._FlySpeed;
            return;
        }
        Stage = Character_FlyStage.jump;
        Height = 0;
        body.mMoveFromPosition.Y = ground;
    }

    /// <summary>Once a tick.</summary>
    public void GoOn(Transform goal)
    {
        // Who has walked until now would go on walking in the air.
        body.pAnimator?.SetFloat(Character.SpeedParameter, 0);
        switch (Stage)
        {
            case Character_FlyStage.jump:
                if (Rise(body._JumpHeight))
                    Begin(Character_FlyStage.flutter);
                break;
            case Character_FlyStage.flutter:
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

    /// <summary>On the spot; true when it is up there.</summary>
    private bool Rise(float height)
    {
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
        body.transform.Position = body.mMoveToPosition;
        if (!body.CheckMoveToDone())
            body.DoMoveTo(goal, body.mEndAlign, true);
    }
}
