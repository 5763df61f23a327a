namespace DEZidaz.AI;

/// <summary>Waits.</summary>
public class AIBehavior_Delay : AIBehavior
{
    public float _MinTime = 1;
    public float _MaxTime = 1;

    private float mRemainingTime;

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        mRemainingTime = Chance.Range(_MinTime, _MaxTime);
    }

    public override AIBehaviorState Think(AIActor inActor) =>
        (mRemainingTime -= inActor.DeltaTime) > 0 ? AIBehaviorState.ACTIVE : AIBehaviorState.COMPLETED;
}
