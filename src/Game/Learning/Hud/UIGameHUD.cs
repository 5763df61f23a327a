namespace DEZidaz;

/// <summary>
/// HUD of a game: score, timer, lives, question, and the buttons for back, help and repeating the prompt. It notifies the game with
/// messages.
/// </summary>
public partial class UIGameHUD : UI
{
    /// <summary>Length from which a word needs a wide question card, in characters.</summary>
    private const int LongWord = 7;

    /// <summary>Width of a wide question card, relative to its height.</summary>
    private const float WideCard = 1.8f;

    public UIGameHUDItem _HUDItems;
    public string _EventObjectName = "";
    public SceneObject? _EventObject;
    public SoundClip? _CountDownSFX;

    /// <summary>Speed of the health bar, in per cent of its length per second.</summary>
    public float _HealthUpdatePerSec;
    public Vector2 _MessageMoveVector;
    public float _MessageFadeStartTime = 5;
    public float _MessageFadeTime = 2;
    public string _ExitLevel = "";

    /// <summary>1 counts up, -1 counts down.</summary>
    public float _TimerDirection = 1;
    public Color _TextMessageColor = Color.White;
    public float _GameOverScaleTime = 1;
    public float _GameOverDelayTime = 2;
    public SoundClip? _GameOverSound;
    public List<SoundClip> _HelpVO;
    public bool _PlayRandomHelpVO;
    public string _BackBtnMessage = "OnExit";
    public string _HelpBtnMessage = "OnHelp";
    public string _SpeakerBtnMessage = "OnSpeakerClick";
    public string _NextBtnMessage = "OnNextClick";

    protected float mCountDownTimer;
    protected int mPreviousCountDownFrame = -1;
    protected int mScore;
    protected float mGameOverTimer;

    /// <summary>True between the start and the stop of the speaker button's animation.</summary>
    private bool mIsSpeaking;

    /// <summary>Plays the countdown before the game starts. Without an animation for it, the game starts at once.</summary>
    public virtual void StartCountDown()
    {
        pVisible = true;
        if (_HUDItems._CountDown.OrNull() is not { } countDown || countDown.pAnim2D.OrNull() is not { } animation)
        {
            Tell("OnStartGame");
            return;
        }
        countDown.pVisible = true;
        animation.Play("Play");
        if (_CountDownSFX != null)
        {
            mCountDownTimer = animation.pCurrentAnimInfo?.pDuration ?? 0;
            mPreviousCountDownFrame = -1;
        }
        Show(_BackButton, false);
        Show(_HUDItems._HelpBtn, false);
        Show(_HUDItems._FireBtn, false);
        Tell("OnStartCountDown");
    }

    public virtual void SetScore(int inScore)
    {
        mScore = inScore;
        Write(_HUDItems._ScoreItem, $"{inScore}", _HUDItems._ScoreGroup);
    }

    public virtual void AddScore(int inDelta) => SetScore(mScore + inDelta);

    public int GetScore() => mScore;

    public virtual void SetAccuracy(int inAccuracy)
    {
        if (inAccuracy > 0)
            Write(_HUDItems._AccuracyItem, $"{inAccuracy}");
    }

    public virtual void SetQuestion(Sprite? inIcon, string inText)
    {
        Show(_HUDItems._QuestionGroup, inIcon != null || inText.Length > 0);
        if (_HUDItems._QuestionGroup != null)
        {
            var card = _HUDItems._QuestionGroup.pRectTransform!;
            var height = card.SizeDelta.Y;
            var isWide = inText.Length >= LongWord || inIcon != null && inIcon.Size.X > inIcon.Size.Y;
            card.SizeDelta = new Vector2(isWide ? height * WideCard : height, height);
        }
        if (_HUDItems._QuestionIcon != null)
            _HUDItems._QuestionIcon.pSprite = inIcon;
        Show(_HUDItems._QuestionIcon, inIcon != null);
        Write(_HUDItems._QuestionText, inText);
        Show(_HUDItems._QuestionText, inText.Length > 0);
    }

    public void Collect(SceneObject inItem) => Tell("OnCollect", inItem);

    public void PlayHelpVO()
    {
        if (_HelpVO.Count == 0)
            return;
        SoundClip[] lines = _PlayRandomHelpVO ? [_HelpVO[Chance.Range(0, _HelpVO.Count)]] : [.. _HelpVO];
        if (SoundChannel.Play(lines, Speech.Pool, 0, true, Owner) == null)
            StopSpeakerAnimation();
    }

    /// <summary>Animates the speaker button while a voice-over plays, and disables it.</summary>
    public void PlaySpeakerAnimation()
    {
        if (_HUDItems._SpeakerBtn.OrNull() is not { } speaker)
            return;
        if (speaker.pAnim2D.OrNull() is { _Anims: [var first, ..] } animation)
            animation.Play(first._Name);
        mIsSpeaking = true;
        speaker.pState = WidgetState.NOT_INTERACTIVE;
    }

    public void StopSpeakerAnimation()
    {
        if (_HUDItems._SpeakerBtn.OrNull() is not { } speaker)
            return;
        speaker.pAnim2D.OrNull()?.Stop();
        mIsSpeaking = false;
        speaker.pState = WidgetState.INTERACTIVE;
    }

    public void OnSnEvent(SoundEvent inEvent)
    {
        if (inEvent.mType is SoundEventType.STOP or SoundEventType.END or SoundEventType.END_QUEUE)
            StopSpeakerAnimation();
    }

    protected static void Show(UIWidget? widget, bool visible)
    {
        if (widget != null)
            widget.pVisible = visible;
    }

    protected static void Write(UIWidget? widget, string text, UIWidget? group = null)
    {
        if (widget == null)
            return;
        Show(group, true);
        widget.pText = text;
    }

    protected void Tell(string message)
    {
        if (message.Length > 0 && _EventObject != null)
            _EventObject.Send(message);
    }

    protected void Tell(string message, object argument)
    {
        if (_EventObject != null)
            _EventObject.Send(message, argument);
    }

    protected override void Update()
    {
        base.Update();
        if (_EventObject == null && _EventObjectName.Length > 0)
        {
            _EventObject = Stage.Find(_EventObjectName);
            if (_EventObject == null)
            {
                ZVDebug.LogError($"Message object {_EventObjectName} not found.");
                _EventObjectName = "";
                return;
            }
        }
        TickCountDown();
        // A guide that waits for the child is silent, but goes on speaking later.
        if (mIsSpeaking && _HUDItems._SpeakerBtn.OrNull()?.pAnim2D.OrNull() is { _Anims: [var first, ..] } animation)
            animation.PlayWhile(Speech.pIsSpeaking, first._Name);
        RunTimer();
        MoveHealth();
        if (mGameOverTimer <= 0)
            return;
        mGameOverTimer -= Clock.Delta;
        if (mGameOverTimer > 0)
            return;
        Show(_HUDItems._GameOver, false);
        pVisible = false;
        if (_EventObject != null)
            _EventObject.Send("OnGameOver", required: true);
    }

    protected override void OnAnimEnd(UIWidget widget, int animIdx)
    {
        base.OnAnimEnd(widget, animIdx);
        if (widget != _HUDItems._CountDown)
            return;
        widget.pVisible = false;
        Tell("OnStartGame");
        Show(_BackButton, true);
        Show(_HUDItems._HelpBtn, true);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        if (widget == _BackButton)
        {
            pVisible = false;
            Tell(_BackBtnMessage);
            if (_ExitLevel.Length > 0)
                ResourceManager.LoadLevel(_ExitLevel);
        }
        else if (widget == _HUDItems._HelpBtn)
        {
            Tell(_HelpBtnMessage);
        }
        else if (widget == _HUDItems._SpeakerBtn)
        {
            Tell(_SpeakerBtnMessage);
        }
        else if (widget == _HUDItems._NextBtn)
        {
            Tell(_NextBtnMessage);
        }
        base.OnClick(widget, eventData);
    }

    protected override void OnHover(UIWidget widget, bool isHovering, PointerEvent eventData)
    {
        base.OnHover(widget, isHovering, eventData);
        Tell(isHovering ? "ProcessHoverEnter" : "ProcessHoverExit", widget);
    }

    private void TickCountDown()
    {
        if (mCountDownTimer <= 0)
            return;
        mCountDownTimer -= Clock.Delta;
        if (
            _HUDItems._CountDown.OrNull()?.pAnim2D.OrNull() is not { } animation
            || animation.pSpriteIndex == mPreviousCountDownFrame
        )
            return;
        mPreviousCountDownFrame = animation.pSpriteIndex;
        Effects.Play(_CountDownSFX);
    }
}
