namespace DEZidaz;

using System.Collections;

/// <summary>
/// Stone on the map that stands for a lesson. It shows the child's progress, plays the animations for unlocking, and notifies the map of
/// clicks and of the avatar.
/// </summary>
public class Dot : ObjectClickableAnimate
{
    private const string ClickState = "Click";
    private const string EndState = "End State";
    private const string IdleState = "Idle";

    public static int LatestClickedDotIndex;

    /// <summary>Debug option that shows the numbers of the lessons.</summary>
    public static bool pShowDotInfo { get; set; }

    /// <summary>Index of a dot that a tutorial unlocks later, or -1.</summary>
    public static int _DelayedActivationIndex = -1;

    private List<StateObject> m_StateObject;
    private string m_DotName = "Dot";
    private float m_InitialDelayForCompletedAnimation = 1;
    private float m_InitialDelayForActivatedAnimation = .5f;
    private TextMesh? m_InfoLabel;
    private bool m_AllowClickIfAvatarIsRunning;
    private SoundClip? m_ActivateVO;

    private Map mMap = null!;
    private Action<Dot>? mOnClicked;
    private Renderer? mOutline;
    private Animator? mLook;
    private Routine? mClickWatch;
    private bool mPlayActivateVO;

    static Dot() =>
        Stage.Resetting += () =>
        {
            LatestClickedDotIndex = 0;
            pShowDotInfo = false;
            _DelayedActivationIndex = -1;
        };

    /// <summary>Progress of a lesson. The active one is next.</summary>
    public enum State
    {
        NONE,
        INCOMPLETE,
        ACTIVE,
        COMPLETED,
    }

    public State pState { get; private set; }

    /// <summary>Zero-based index of the lesson on its map.</summary>
    public int pIndex { get; private set; }

    /// <summary>Position on the path, from 0 to 1.</summary>
    public float pPercentagePlacedAt { get; private set; }

    /// <summary>True while the avatar touches the dot.</summary>
    public bool pIsTouched { get; private set; }

    /// <summary>True while a tutorial decides whether the dot can be clicked.</summary>
    public bool pIsTutorialRunning { get; set; }

    // A tutorial deactivates all dots but one, and locked ones still tell the child where to go.
    protected override bool pIsWaiting => pState == State.INCOMPLETE;

    protected override void Start()
    {
        base.Start();
        if (m_InfoLabel == null)
            return;
        m_InfoLabel.Owner.Active = pShowDotInfo;
        m_InfoLabel.Content = $"{pIndex + 1}";
    }

    // Reacts to the avatar's own collider only, since the triggers around it reach half-way to the next dot.
    protected override void OnTriggerEnter(Collider other)
    {
        if (AvAvatar.pObject == null || other.Owner != AvAvatar.pObject)
            return;
        pIsTouched = true;
        if (mMap == null || mMap.pAvatarReachedDestination)
            return;
        mMap.Owner.Send("OnDotCrossed", pIndex);
        if (pIndex == Map._ActivatedDotIndex)
            mMap.Owner.Send("OnDotEnter");
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (other.Owner == AvAvatar.pObject)
            pIsTouched = false;
    }

    public override bool IsActive() =>
        base.IsActive() && (m_AllowClickIfAvatarIsRunning || mMap != null && mMap.pAvatarReachedDestination);

    public void SetProperties(
        Map map,
        State state,
        int index,
        float percentagePlacedAt,
        bool playTransition,
        bool playActivateVO,
        Action<Dot> onClicked
    )
    {
        mMap = map;
        pState = state;
        pIndex = index;
        pPercentagePlacedAt = percentagePlacedAt;
        mPlayActivateVO = playActivateVO;
        mOnClicked = onClicked;
        _MessageObject = Owner;
        Owner.Name = m_DotName + (index + 1);
        if (index == _DelayedActivationIndex)
        {
            _DelayedActivationIndex = -1;
            PlayActivatedDotAnim(index);
        }
        else if (!playTransition)
        {
            ActivateStateObject(state);
        }
        else if (state != State.ACTIVE)
        {
            PlayCompletedDotAnim();
        }
        else
        {
            // The previous dot unlocks this one when its own animation has ended.
            _Active = false;
            ActivateStateObject(State.INCOMPLETE);
        }
    }

    /// <summary>Called on a click. The map is notified as soon as the click animation has started.</summary>
    public void OnClick()
    {
        LatestClickedDotIndex = pIndex;
        if (mClickWatch is not { IsDone: false })
            mClickWatch = StartRoutine(WatchClick());
    }

    public float GetClickAnimationDuration()
    {
        if (mLook == null || mLook.GetState() is not { Name: ClickState } state)
            return 0;
        return state.Length * Math.Max(1 - state.Time, 0);
    }

    public void EnableOutline(bool isOn)
    {
        if (mOutline != null)
            mOutline.Enabled = isOn;
    }

    /// <summary>Plays the animation that unlocks the dot with an index, or the next dot for -1.</summary>
    public void PlayActivatedDotAnim(int index)
    {
        if (pIsTutorialRunning)
            return;
        var found = Stage.Find(m_DotName + (index < 0 ? pIndex + 2 : index + 1));
        var next = found == null ? null : found.Get<Dot>();
        if (next == null || next.pIsTutorialRunning)
            return;
        if (next.pState != State.ACTIVE)
        {
            next.ActivateStateObject(next.pState);
            return;
        }
        if (mPlayActivateVO)
            StartRoutine(TellOfOpening());
        StartRoutine(
            PlayTransitionAnimation(next, m_InitialDelayForActivatedAnimation, State.INCOMPLETE, "Out", EndState, () =>
                StartRoutine(PlayTransitionAnimation(next, 0, State.ACTIVE, "In", IdleState))
            )
        );
    }

    public void ActivateStateObject(State state)
    {
        foreach (var look in m_StateObject)
        {
            if (look.pSceneObject == null)
                continue;
            look.pSceneObject.Active = look.pState == state;
            if (look.pState != state || look.pSceneObject.Get<DotInfo>() is not { } info)
                continue;
            mLook = info.pAnimator;
            mOutline = info.pBaseRimOutLine;
            SetAnimator(info.pAnimator, info.pAnimatorList);
        }
    }

    public static AnimatorInfo GetAnimatorInfo(string trigger) =>
        new() { _Name = trigger, _Type = AnimatorInfo.Trigger };

    private void PlayCompletedDotAnim() =>
        StartRoutine(
            PlayTransitionAnimation(this, m_InitialDelayForCompletedAnimation, State.ACTIVE, "Out", EndState, () =>
                StartRoutine(
                    PlayTransitionAnimation(this, 0, State.COMPLETED, "In", EndState, () => PlayActivatedDotAnim(-1))
                )
            )
        );

    private static IEnumerator PlayTransitionAnimation(
        Dot dot,
        float wait,
        State state,
        string trigger,
        string endState,
        Action? completed = null
    )
    {
        dot.ActivateStateObject(state);
        dot._Active = false;
        if (wait > 0)
            yield return Wait.Seconds(wait);
        if (dot.mLook != null)
        {
            dot.mLook.Apply(GetAnimatorInfo(trigger));
            do yield return null;
            while (dot != null && dot.mLook.GetState().Name != endState);
        }
        if (dot == null)
            yield break;
        dot._Active = !dot.pIsTutorialRunning;
        completed?.Invoke();
    }

    /// <summary>Coroutine that announces a newly unlocked lesson after the current voice-over, unless the child has moved on.</summary>
    private IEnumerator TellOfOpening()
    {
        var clicked = LatestClickedDotIndex;
        while (Speech.pIsSpeaking)
            yield return null;
        if (UI._GlobalExclusiveUI == null && LatestClickedDotIndex == clicked)
            SoundChannel.Play(m_ActivateVO, Speech.Pool, true);
    }

    private IEnumerator WatchClick()
    {
        while (mLook != null && mLook.GetState().Name != ClickState)
            yield return null;
        if (LatestClickedDotIndex == pIndex)
            mOnClicked?.Invoke(this);
    }

    /// <summary>Object that represents the dot in a certain state.</summary>
    [SceneRecord]
    public class StateObject
    {
        private State m_State;
        private SceneObject? m_SceneObject;

        public State pState => m_State;
        public SceneObject? pSceneObject => m_SceneObject;
    }
}
