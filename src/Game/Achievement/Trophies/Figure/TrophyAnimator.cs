namespace DEZidaz;

/// <summary>Animator of a trophy: plays idle clips with an occasional fidget, and notifies an object when a clip ends.</summary>
public class TrophyAnimator : ZVAnimator
{
    private const string Idle = "Idle";
    private const string Fidget = "Fidget";
    private const int State = 0;
    private const int Trigger = 9;
    private const float LatestStart = .9f;

    public List<string> m_IdlesAnimName;

    /// <summary>Minimum number of seconds between two fidgets.</summary>
    public float m_FidgetTime = 5;

    /// <summary>Maximum random delay that is added to it.</summary>
    public float m_FidgetMaxRandomOffsetTime = 10;

    public bool m_PlayOnStart = true;

    /// <summary>Receives "OnAnimationDone" with the name of the clip.</summary>
    public SceneObject? _MessageObject;

    private bool mFidgetOn = true;
    private float mFidgetTimer;

    public bool pIsFidgetOn
    {
        get => mFidgetOn;
        set
        {
            mFidgetOn = value;
            ResetFidgetTimer();
        }
    }

    public void ResetFidgetTimer() => mFidgetTimer = m_FidgetTime + Chance.Range(0, m_FidgetMaxRandomOffsetTime);

    public void PlayIdleAnim(bool forced, bool fidgetOn)
    {
        if (forced)
            PlayRandomIdle();
        else
            Play(Idle, Trigger, null);
        pIsFidgetOn = fidgetOn;
    }

    public void PlayAnimation(string name, bool asTrigger, bool fidgetOn, bool randomOffset)
    {
        pIsFidgetOn = fidgetOn;
        Play(name, 0, randomOffset ? AnyMoment() : 0, asTrigger ? Trigger : State, null);
    }

    /// <summary>Animation event at the end of a clip.</summary>
    public void AnimationCallback(string name)
    {
        if (_MessageObject != null)
            _MessageObject.Send("OnAnimationDone", name);
    }

    protected override void Start()
    {
        base.Start();
        if (m_PlayOnStart && pCurrentAnimName.Length == 0)
            PlayRandomIdle();
        ResetFidgetTimer();
    }

    protected override void Update()
    {
        base.Update();
        if (!mFidgetOn || (mFidgetTimer -= Clock.Delta) > 0)
            return;
        ResetFidgetTimer();
        if (IsPlaying(Idle))
            SetTrigger(Fidget);
    }

    private static float AnyMoment() => Chance.Range(0, LatestStart);

    private void PlayRandomIdle()
    {
        if (m_IdlesAnimName.Count > 0)
            Play(m_IdlesAnimName[Chance.Range(0, m_IdlesAnimName.Count)], 0, AnyMoment());
    }
}
