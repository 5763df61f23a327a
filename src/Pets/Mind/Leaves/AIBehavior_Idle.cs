/*
 * Runs idling in stages: mIdleState selects the list of clip names, mNumAnimsRemaining counts the
 * clips the stage has left, and mAnimRemainingTime tells when the next is due. OnStart enters the
 * first stage; Think counts the time down, then plays another clip or moves to the next stage.
 * Subclasses override GotoNextIdleState to set the count and start a clip, as AIBehavior_PetIdle
 * does.
 */
namespace DEZidaz.AI;

/// <summary>Idle animations: standing, then sitting, then sleeping. Never completes.</summary>
public class AIBehavior_Idle : AIBehavior
{
    protected const int Sitting = 1;
    protected const int Sleeping = 2;

    // In seconds: the next clip starts this long before the current one ends, and the cross-fade time.
    private const float Lead = .2f;
    private const float Fade = .5f;

    /// <summary>
    /// Repeated names act as weights: IdleStand fills three of the four places.
    /// </summary>
    public string[] _StandIdleAnims = ["IdleStand", "IdleStand", "IdleStand", "PersonalityFidget01"];
    public string[] _SitIdleAnims = ["IdleSit"];
    public string[] _SleepIdleAnims = ["IdleSleep"];

    /// <summary>Disabled while the pet sleeps.</summary>
    public AIBehavior_LookAtMouse? _LookAtToDisable;

    protected int mIdleState = -1;
    protected int mNumAnimsRemaining;
    private float mAnimRemainingTime;
    private string mCurrentAnim = "";

    public override void OnStart(AIActor inActor)
    {
        mIdleState = -1;
        GotoNextIdleState(inActor);
        base.OnStart(inActor);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if ((mAnimRemainingTime -= inActor.DeltaTime) <= 0)
        {
            if (mNumAnimsRemaining < 1)
                GotoNextIdleState(inActor);
            else
                PlayNext(inActor);
        }
        return State = AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        if (_LookAtToDisable != null)
            _LookAtToDisable.Enabled = true;
        // Forgotten so that the next start really plays its clip, even if the same name is picked.
        mCurrentAnim = "";
    }

    public virtual void GotoNextIdleState(AIActor inActor) => mIdleState = Math.Min(mIdleState + 1, Sleeping);

    protected void PlayNext(AIActor actor)
    {
        var names = mIdleState switch
        {
            Sleeping => _SleepIdleAnims,
            Sitting => _SitIdleAnims,
            _ => _StandIdleAnims,
        };
        if (names.Length == 0)
            return;
        var clips = actor.Clips;
        var first = Chance.Range(0, names.Length);
        // Searches from the random start and wraps round: with four names and a start at 2 the
        // order is 2, 3, 0, 1. The first clip that the actor has wins.
        var name = Enumerable
            .Range(first, names.Length)
            .Select(i => names[i % names.Length])
            .FirstOrDefault(clips.Has, names[first]);
        // A repeat of the current clip isn't played anew, only timed anew. After a failed Play,
        // time and count stay unchanged, so a later Think tries again.
        if (name != mCurrentAnim && !clips.Play(name, Fade))
        {
            ZVDebug.LogError("mCurrentAnim is null. Could not find : " + name);
            return;
        }
        mCurrentAnim = name;
        mAnimRemainingTime = clips.LengthOf(name) - Lead;
        mNumAnimsRemaining--;
    }
}
