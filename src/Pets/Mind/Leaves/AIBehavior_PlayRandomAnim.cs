/*
 * Chains clips by cross-fading: Think waits until no more than _InLoopFadeTime of the current clip
 * is left, then starts another or, if not looped, completes. The index mCurrentAnim is shared by
 * all steps, and -1 means that nothing has been played since the last OnTerminate.
 */
namespace DEZidaz.AI;

/// <summary>Plays random clips from a list, one after another.</summary>
public class AIBehavior_PlayRandomAnim : AIBehavior
{
    public string[] _Animations = [];
    public float _InitialFade = .4f;
    public float _InLoopFadeTime = .2f;
    public bool _Looped = true;
    public bool _ForceAlwaysStartByFirstAnim = true;

    private int mCurrentAnim = -1;

    public override void OnStart(AIActor inActor) =>
        State = PlayNext(inActor) ? AIBehaviorState.ACTIVE : AIBehaviorState.COMPLETED;

    public override AIBehaviorState Think(AIActor inActor)
    {
        // Without a running clip, Think starts one itself. An empty list makes PlayNext return
        // false, which completes the behavior.
        var goesOn =
            mCurrentAnim >= 0 && State == AIBehaviorState.ACTIVE
                ? inActor.Clips.Left(_Animations[mCurrentAnim]) > _InLoopFadeTime || _Looped && PlayNext(inActor)
                : PlayNext(inActor);
        return State = goesOn ? AIBehaviorState.ACTIVE : AIBehaviorState.COMPLETED;
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        mCurrentAnim = -1;
    }

    private bool PlayNext(AIActor actor)
    {
        if (_Animations.Length == 0)
            return false;
        // Read before the index is overwritten, because it also selects the fade time below.
        var isFirst = mCurrentAnim < 0;
        // The last entry is never picked at random.
        mCurrentAnim =
            isFirst && _ForceAlwaysStartByFirstAnim ? 0 : Chance.Range(0, Math.Max(_Animations.Length - 1, 1));
        actor.Clips.Play(_Animations[mCurrentAnim], isFirst ? _InitialFade : _InLoopFadeTime);
        return true;
    }
}
