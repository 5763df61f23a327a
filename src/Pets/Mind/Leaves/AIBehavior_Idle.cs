namespace DEZidaz.AI;

/// <summary>Stands about, then sits, then sleeps. It never ends by itself.</summary>
public class AIBehavior_Idle : AIBehavior
{
    protected const int Sitting = 1;
    protected const int Sleeping = 2;

    // Seconds: the next clip begins before the last one ends, and one goes over into the other.
    private const float Lead = .2f;
    private const float Fade = .5f;

    public string[] _StandIdleAnims = ["IdleStand", "IdleStand", "IdleStand", "PersonalityFidget01"];
    public string[] _SitIdleAnims = ["IdleSit"];
    public string[] _SleepIdleAnims = ["IdleSleep"];

    /// <summary>Switched off while the pet sleeps.</summary>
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
        var name = Enumerable
            .Range(first, names.Length)
            .Select(i => names[i % names.Length])
            .FirstOrDefault(clips.Has, names[first]);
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
