namespace DEZidaz.AI;

/// <summary>Waits for a random time between the two limits, in seconds.</summary>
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
