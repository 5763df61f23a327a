namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using DEZidaz.Tween;

/// <summary>Balloon with an answer. When tapped, it flies away if it is right and pops if it is wrong.</summary>
[Needs(typeof(UIWidget))]
public class AnswerBalloon : FloatingObject
{
    /// <summary>Pixels by which a floating balloon sinks below its place.</summary>
    private const float Sway = 20;

    /// <summary>Shows the answer.</summary>
    public UIWidget mAnswerArea;

    /// <summary>The balloon itself, which the animator moves.</summary>
    public UIWidget m_RootTransform;
    public Image m_Renderer;
    public string m_WrongAnimName = "Pop";
    public string m_CorrectAnimName = "FlyAway";
    public SoundClip? _PopSFX;

    static AnswerBalloon() =>
        Stage.Resetting += () =>
        {
            _OnAnswerBalloonClick = null;
            _OnCorrectAnswerAnimEnd = null;
        };

    public static event Action<Answer>? _OnAnswerBalloonClick;

    /// <summary>Raised when the right balloon has flown out of sight.</summary>
    public static event Action? _OnCorrectAnswerAnimEnd;

    public enum BalloonState
    {
        /// <summary>Can be tapped.</summary>
        Active,
        InActive,
    }

    /// <summary>Null if there are fewer answers than balloons.</summary>
    public Answer? pAnswer { get; private set; }

    public BalloonState pState { get; set; } = BalloonState.InActive;

    /// <summary>True while the balloon comes up from below.</summary>
    public bool pIsRising => m_RootTransform.pLocalPosition.Y < -Sway;

    /// <summary>True if the balloon is still below the place where it can be tapped.</summary>
    private bool IsOutOfReach => m_RootTransform.pLocalPosition.Y < -((RectTransform)Transform).Rect.Height / 2;

    public bool m_IsCorrect => pAnswer is { IsCorrectAnswer: true };

    // Different speeds, so that the balloons don't sway in step.
    protected override void Start() => m_Animator.pAnimator!.Speed = Chance.Range(.85f, 1.1f);

    public void InitAnswer(Answer? answer)
    {
        pAnswer = answer;
        pState = BalloonState.InActive;
        answer.ShowOn(mAnswerArea);
    }

    public void SetTexture(Sprite texture) => m_Renderer.Sprite = texture;

    public void OnClick()
    {
        if (pState != BalloonState.Active || IsOutOfReach)
            return;
        pState = BalloonState.InActive;
        PlayAnimation(m_IsCorrect ? m_CorrectAnimName : m_WrongAnimName);
        if (!m_IsCorrect)
            Effects.Play(_PopSFX);
        _OnAnswerBalloonClick?.Invoke(pAnswer!);
    }

    /// <summary>Makes the answer pulse, as a hint that it can be tapped.</summary>
    public void FlashAnswer() =>
        Tween.ScaleTo(
            mAnswerArea.Owner,
            Vector2.One,
            new Vector2(1.25f),
            new TweenParam(.3f, 0, 4, true, EaseType.EaseInOutSine)
        );

    public override void Exit() => PlayAnimation(m_CorrectAnimName);

    public override void OnAnimationEnd(string name)
    {
        SetActive(false);
        if (name != m_CorrectAnimName)
            base.OnAnimationEnd(name);
        else if (m_IsCorrect)
            _OnCorrectAnswerAnimEnd?.Invoke();
    }
}
