namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>An answer in the air.</summary>
[Needs(typeof(UIWidget))]
public class AnswerBalloon : ZVBehaviour
{
    private const float Sway = 10;

    public UIWidget _Content;

    private UIWidget mWidget = null!;
    private Vector3 mHome;
    private float mPhase;

    public Answer? pAnswer { get; private set; }

    public bool pIsInAir { get; private set; }

    protected override void OnCreate()
    {
        mWidget = Get<UIWidget>()!;
        mHome = mWidget.pLocalPosition;
        mPhase = mHome.X;
        mWidget.pVisible = false;
    }

    /// <summary>Rises with an answer.</summary>
    public void InitAnswer(Answer answer)
    {
        (pAnswer, pIsInAir) = (answer, true);
        var picture = answer.GetPicture();
        _Content.pText = picture == null ? answer.GetText() : "";
        _Content.pTexture = picture;
        _Content.pTextureColor = picture == null ? Color.Clear : Color.White;
        mWidget.pVisible = true;
        mWidget.pLocalScale = Vector3.One;
        Tween.MoveLocalTo(Owner, mHome - new Vector3(0, 700, 0), mHome, new TweenParam(.8f, EaseType.EaseOutQuad));
    }

    /// <summary>A right one flies away, a wrong one bursts.</summary>
    public IEnumerator Leave(bool isRight)
    {
        pIsInAir = false;
        if (isRight) Tween.MoveLocalTo(Owner, mWidget.pLocalPosition, mHome + new Vector3(0, 800, 0), new TweenParam(1, EaseType.EaseInQuad));
        else Tween.ScaleTo(Owner, Vector2.One, new Vector2(1.4f), new TweenParam(.12f));
        yield return Wait.Seconds(isRight ? 1 : .12f);
        mWidget.pVisible = false;
    }

    protected override void Update()
    {
        if (pIsInAir && !Tween.IsRunning(Owner)) mWidget.pLocalPosition = mHome + new Vector3(0, MathF.Sin(((float)Clock.Game + mPhase) * 1.5f) * Sway, 0);
    }
}
