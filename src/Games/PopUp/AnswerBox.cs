namespace ZVQMiniGames.Popup;

using DEZidaz.Tween;
using Timer = DEZidaz.Util.Timer;

/// <summary>
/// Hiding place in PopUp. During a question a friend keeps popping up from it with an answer, stays for a while and hides again; a tap
/// sends it down at once.
/// </summary>
public class AnswerBox : ZVBehaviour
{
    public const float MIN_PREREVEAL_DELAY = 2000;
    public const float MAX_PREREVEAL_DELAY = 10000;
    private const string mAnimIdle = "AnimIdle";

    public RawImage? _AnswerIcon;
    public Text? _AnswerText;

    /// <summary>The part that can be tapped.</summary>
    public UIWidget _AnswerArea;
    public UIWidget? _AnimForeground2D;

    /// <summary>The part that moves between the two positions.</summary>
    public Transform _AnswerItem;
    public Vector2 _RevealPosition;
    public Vector2 _HidePosition;
    public List<SoundClip> _RevealSFX;

    /// <summary>Animations that play in turn before an answer appears.</summary>
    public List<string> _PreRevealAnims;
    public string _QuestionEndAnim = "AnimWrongAnswer";
    public string m_CorrectAnswerAnim = "AnimCorrectAnswer";
    public string m_WrongAnswerAnim = "AnimWrongAnswer";
    public AnimHandler m_AnimHandler;

    private readonly Timer mPreRevealTimer = new();
    private readonly Timer mHideTimer = new();
    private float mRevealSpeed;
    private float mHideSpeed;
    private float mMinHideTime;
    private float mMaxHideTime;
    private bool mIsInitialized;
    private AnswerContentAsset? mContent;
    private UIWidget? mAnswerItemWidget;

    /// <summary>Where an answer is: hidden, on its way up, in sight, or on its way down.</summary>
    public enum AnswerState
    {
        HIDDEN,
        PRE_REVEAL,
        REVEALED,
        MOVE_TO_HIDE,
    }

    /// <summary>Raised when the box is about to open and needs an answer to show.</summary>
    public event Action<AnswerBox>? OnPreRevealEnd;

    /// <summary>True while the box takes part in the question.</summary>
    public bool pActivated { get; private set; }
    public AnswerState pAnswerState { get; private set; }
    public Answer? pAnswer => mContent?.pAnswer;

    /// <summary>True if the answer is in sight or about to appear.</summary>
    public bool pIsSeen => pActivated && pAnswerState is AnswerState.PRE_REVEAL or AnswerState.REVEALED;

    /// <summary>Called when an answer is about to appear; false makes it wait a little longer.</summary>
    public Func<bool>? MayShow { get; set; }

    /// <summary>Called when the time of an answer is up; false keeps it in sight for another interval.</summary>
    public Predicate<AnswerBox>? MayHide { get; set; }

    protected override void Start()
    {
        mAnswerItemWidget = _AnswerItem.Owner.Get<UIWidget>();
        ActivateAnswerItem(false);
        SetForeground(false);
        m_AnimHandler.m_AnimatableObjects.AddRange(Owner.GetAllBelow<UIAnim2D>(inactive: true));
    }

    protected override void OnDestroy()
    {
        mPreRevealTimer.Stop();
        mHideTimer.Stop();
    }

    /// <summary>Sets the speeds in units per second, and how long an answer stays up in milliseconds.</summary>
    public void InitAnswerBox(float revealSpeed, float hideSpeed, float minHideTime, float maxHideTime)
    {
        mRevealSpeed = revealSpeed;
        mHideSpeed = hideSpeed;
        mMinHideTime = minHideTime;
        mMaxHideTime = maxHideTime;
        mPreRevealTimer.Elapsed = OnPreRevealAnimTimerEnd;
        mHideTimer.Elapsed = OnHideTimerEnd;
        mIsInitialized = true;
    }

    public void Activate()
    {
        pActivated = true;
        Restart(mPreRevealTimer, 0, MIN_PREREVEAL_DELAY);
    }

    public void Deactivate()
    {
        pActivated = false;
        mPreRevealTimer.Stop();
        mHideTimer.Stop();
        Tween.Stop(Owner);
        _AnswerArea.pState = WidgetState.NOT_INTERACTIVE;
        SetForeground(false);
        m_AnimHandler.Play(mAnimIdle, null, false);
    }

    public void SetAnswerContent(AnswerContentAsset content)
    {
        mContent = content;
        ActivateAnswerItem(true);
        _AnswerArea.pState = WidgetState.INTERACTIVE;
        var showsPicture = _AnswerIcon != null && content._Texture != null;
        if (_AnswerIcon != null)
        {
            _AnswerIcon.Texture = content._Texture;
            _AnswerIcon.Enabled = showsPicture;
        }
        if (_AnswerText != null)
            _AnswerText.Content = showsPicture ? "" : content._Text;
    }

    /// <summary>Handles a tap on the box. Returns true if its answer is right.</summary>
    public bool ProcessAnswerSelected(PointerEvent? eventData)
    {
        mHideTimer.Stop();
        DisableAnswerWidget(eventData);
        if (mContent is not { _IsCorrectAnswer: true })
        {
            PlayWrongAnswerAnim(null);
            return false;
        }
        PlayCorrectAnswerAnim(null);
        return true;
    }

    /// <summary>Shows an answer for good. It can't be tapped.</summary>
    public void StayOut(AnswerContentAsset content)
    {
        MayHide = _ => false;
        SetAnswerContent(content);
        _AnswerArea.pState = WidgetState.NOT_INTERACTIVE;
        MoveToRevealPosition();
    }

    /// <summary>Hides the box until the next question.</summary>
    public void OnCorrectAnswersAttemptSuccess()
    {
        Deactivate();
        MoveToHidePosition();
    }

    public void PlayQuestionEndAnim(Action onDone)
    {
        OnCorrectAnswersAttemptSuccess();
        m_AnimHandler.Play(_QuestionEndAnim, onDone, true);
    }

    public void PlayCorrectAnswerAnim(Action? onDone)
    {
        m_AnimHandler.Play(m_CorrectAnswerAnim, onDone, false);
        MoveToHidePosition();
    }

    public void PlayWrongAnswerAnim(Action? onDone)
    {
        m_AnimHandler.Play(m_WrongAnswerAnim, onDone, false);
        MoveToHidePosition();
    }

    public void Reset() => m_AnimHandler.StopAllAnim(true);

    /// <summary>Freezes the box while a hint points at it, or releases it.</summary>
    public void StopAllAction(bool stop)
    {
        if (!mIsInitialized)
            return;
        if (stop)
            mHideTimer.Stop();
        else if (pAnswerState == AnswerState.REVEALED)
            mHideTimer.Start();
        Tween.Pause(Owner, stop);
    }

    public virtual void ProcessPreRevealEnd()
    {
        // A box that was still sinking when the next question began has two timers behind it; the picture in sight must not change.
        if (!pActivated || pIsSeen)
            return;
        if (MayShow?.Invoke() == false)
        {
            Restart(mPreRevealTimer, 0, MIN_PREREVEAL_DELAY);
            return;
        }
        OnPreRevealEnd?.Invoke(this);
        MoveToRevealPosition();
        if (_RevealSFX.Count > 0)
            SoundChannel.Play(_RevealSFX[Chance.Range(0, _RevealSFX.Count)], Effects.Pool, 0, true, Owner);
    }

    public virtual void MoveToRevealPosition()
    {
        SetForeground(true);
        Move(AnswerState.PRE_REVEAL, _RevealPosition, mRevealSpeed);
    }

    public void MoveToHidePosition()
    {
        mHideTimer.Stop();
        Move(AnswerState.MOVE_TO_HIDE, _HidePosition, mHideSpeed);
    }

    public void ActivateAnswerItem(bool isActive)
    {
        if (mAnswerItemWidget != null)
            mAnswerItemWidget.pVisible = isActive;
        else
            _AnswerItem.Owner.Active = isActive;
    }

    public void DisableAnswerWidget(PointerEvent? eventData)
    {
        _AnswerArea.pState = WidgetState.NOT_INTERACTIVE;
        SetForeground(false);
        if (eventData != null)
            _AnswerArea.OnPointerExit(eventData);
    }

    public void SetInteractive(bool isInteractive)
    {
        if (_AnswerIcon != null)
            _AnswerIcon.IsTarget = isInteractive;
        if (_AnswerText != null)
            _AnswerText.IsTarget = isInteractive;
    }

    private static void Restart(Timer timer, float from, float to)
    {
        timer.Stop();
        timer.Interval = Chance.Range(from, to);
        timer.Start();
    }

    private void OnPreRevealAnimTimerEnd(Timer.TimerData source)
    {
        mPreRevealTimer.Stop();
        m_AnimHandler.PlayQueue(_PreRevealAnims, ProcessPreRevealEnd, false);
    }

    private void OnHideTimerEnd(Timer.TimerData source)
    {
        if (MayHide?.Invoke(this) == false)
            Restart(mHideTimer, mMinHideTime, mMaxHideTime);
        else
            MoveToHidePosition();
    }

    private void Move(AnswerState state, Vector2 goal, float speed)
    {
        var item = _AnswerItem.Owner;
        pAnswerState = state;
        Tween.Stop(item);
        var from = new Vector2(_AnswerItem.LocalPosition.X, _AnswerItem.LocalPosition.Y);
        if (from == goal)
            EndMoveTo();
        else
            Tween.MoveLocalBy(item, from, goal, new TweenParam(speed, _ => EndMoveTo()));
    }

    private void EndMoveTo()
    {
        if (pAnswerState == AnswerState.PRE_REVEAL)
        {
            pAnswerState = AnswerState.REVEALED;
            Restart(mHideTimer, mMinHideTime, mMaxHideTime);
        }
        else if (pAnswerState != AnswerState.REVEALED)
        {
            pAnswerState = AnswerState.HIDDEN;
            if (pActivated)
                Restart(mPreRevealTimer, 0, MAX_PREREVEAL_DELAY);
            ActivateAnswerItem(false);
            SetForeground(false);
        }
    }

    private void SetForeground(bool isInteractive)
    {
        if (_AnimForeground2D != null)
            _AnimForeground2D.pState = isInteractive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
    }
}
