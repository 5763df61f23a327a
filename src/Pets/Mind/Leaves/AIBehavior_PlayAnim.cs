/*
 * Triggers a named animator state and reports when it counts as done. OnStart checks that the
 * state exists and sets the trigger; Think then watches the animator, the wrap mode and the tick
 * counter mNumLoops. Think also calls OnStart itself when the behavior is neither active nor
 * finally finished, so it works without a separate start.
 */
namespace DEZidaz.AI;

/// <summary>Plays an animation state of the actor's animator.</summary>
public class AIBehavior_PlayAnim : AIBehavior
{
    public string _AnimName = "";
    public WrapMode _Mode = WrapMode.Once;

    /// <summary>Minimum duration in ticks, despite its name.</summary>
    public int _NumLoops;

    /// <summary>Completes as soon as the clip has started, and doesn't restart it.</summary>
    public bool _CompletedAfterPlay;
    public bool _ClearAnimNameWhenCompleted;

    /// <summary>Unused, as are the next two: the animator's own transitions decide.</summary>
    public float _CrossFadeTime = .1f;
    public bool _Queue;
    public bool _ResetAnim;

    private int mNumLoops;

    public static bool IsPlaying(ZVAnimator inAnimator, string inName) =>
        inAnimator.pAnimator.OrNull() is { } machine && machine.GetState().Name == inName;

    public void PlayAnim(AIActor inActor)
    {
        // The trigger bears the same name as the state that it leads to.
        if (inActor.Get<ZVAnimator>() is { } animator && !IsPlaying(animator, _AnimName))
            animator.SetTrigger(_AnimName);
    }

    public override bool CanBeExecuted(AIActor inActor) => _AnimName.Length > 0;

    public override void OnStart(AIActor inActor)
    {
        if (inActor.Get<ZVAnimator>() is { } animator && animator.HasState(0, _AnimName))
        {
            mNumLoops = _NumLoops;
            PlayAnim(inActor);
            State = AIBehaviorState.ACTIVE;
        }
        else
        {
            State = AIBehaviorState.FAILED;
        }
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        // A failure is final until OnStart is called again. Completion is final only with
        // _CompletedAfterPlay; otherwise the next Think starts over.
        if (State == AIBehaviorState.FAILED || _CompletedAfterPlay && State == AIBehaviorState.COMPLETED)
            return State;
        if (State != AIBehaviorState.ACTIVE)
        {
            OnStart(inActor);
            return State;
        }
        if (inActor.Get<ZVAnimator>() is { } animator && IsPlaying(animator, _AnimName) && _NumLoops == 0)
            return _CompletedAfterPlay ? Complete() : State;
        // Loop, PingPong and Clamp never complete here. In other modes the counter decides: with
        // _NumLoops 2, two calls return ACTIVE and the third completes.
        if (_Mode is WrapMode.Loop or WrapMode.PingPong or WrapMode.Clamp || mNumLoops-- > 0)
            return AIBehaviorState.ACTIVE;
        return Complete();
    }

    private AIBehaviorState Complete()
    {
        // With an empty name CanBeExecuted returns false until a new name is set.
        if (_ClearAnimNameWhenCompleted)
            _AnimName = "";
        return State = AIBehaviorState.COMPLETED;
    }
}
