namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>An answer in the air.</summary>
[Needs(typeof(UIWidget))]
public class AnswerBalloon : ZVBehaviour
{
    private const float Sway = 10;

    public UIWidget _Content;
    public Graphic m_Renderer;

    private UIWidget mWidget = null!;
    private Vector3 mHome;
    private float mPhase;

    public Answer? pAnswer { get; private set; }

    public BalloonState pState { get; private set; } = BalloonState.InActive;

    /// <summary>It was tapped while it could be.</summary>
    public event Action<AnswerBalloon>? _OnAnswerBalloonClick;

    public enum BalloonState
    {
        /// <summary>In the air, and waits for a tap.</summary>
        Active,
        InActive,
    }

    public void OnClick()
    {
        if (pState == BalloonState.Active) _OnAnswerBalloonClick?.Invoke(this);
    }

    protected override void OnCreate()
    {
        mWidget = Get<UIWidget>()!;
        mHome = Transform.LocalPosition;
        mPhase = mHome.X;
    }

    /// <summary>Rises with an answer.</summary>
    public void InitAnswer(Answer answer)
    {
        (pAnswer, pState) = (answer, BalloonState.Active);
        answer.ShowOn(_Content);
        mWidget.pVisible = true;
        mWidget.pLocalScale = Vector3.One;
        Tween.MoveLocalTo(Owner, mHome - new Vector3(0, 700, 0), mHome, new TweenParam(.8f, EaseType.EaseOutQuad));
    }

    public IEnumerator Burst()
    {
        pState = BalloonState.InActive;
        Tween.ScaleTo(Owner, Vector2.One, new Vector2(1.4f), new TweenParam(.12f));
        yield return Wait.Seconds(.12f);
        mWidget.pVisible = false;
    }

    public void Leave() => (pState, mWidget.pVisible) = (BalloonState.InActive, false);

    protected override void Update()
    {
        if (pState == BalloonState.Active && !Tween.IsRunning(Owner)) mWidget.pLocalPosition = mHome + new Vector3(0, MathF.Sin(((float)Clock.Game + mPhase) * 1.5f) * Sway, 0);
    }
}
