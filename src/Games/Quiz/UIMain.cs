namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using DEZidaz.Tween;

/// <summary>The sky: the question on its card, and the balloons.</summary>
public class UIMain : UI
{
    private const float KeepTime = 1.1f;

    public AnswerBalloon[] m_AnswerBalloons;

    /// <summary>Hidden when the question is only heard.</summary>
    public UIWidget m_QuestionArea;

    /// <summary>Where the right balloons stay, tied to the owl's cloud, and how large.</summary>
    public Vector2[] _KeptPlaces;
    public float _KeptScale = .36f;

    private int mKept;
    private Func<Answer, bool>? mTake;

    public void DisplayQuestion(Question question, Func<Answer, bool> take)
    {
        mTake = take;
        m_QuestionArea.pVisible = question.ShowOn(m_QuestionArea);
        // The right answer always gets a balloon.
        Answer[] shown = [.. (question.Answers ?? []).OrderByDescending(answer => answer.IsCorrectAnswer).Take(m_AnswerBalloons.Length)];
        Utilities.Shuffle(shown);
        for (var i = 0; i < shown.Length; i++) m_AnswerBalloons[i].InitAnswer(shown[i]);
    }

    /// <summary>By chance, each another one.</summary>
    public void SetBalloonColors(Color[] colors)
    {
        Utilities.Shuffle(colors);
        for (var i = 0; i < m_AnswerBalloons.Length; i++) m_AnswerBalloons[i].m_Renderer.Color = colors[i % colors.Length];
    }

    public AnswerBalloon? FindBalloon(bool isRight) => Array.Find(m_AnswerBalloons, balloon => balloon.pIsInAir && balloon.pAnswer!.IsCorrectAnswer == isRight);

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Get<AnswerBalloon>() is not { pIsInAir: true } balloon || mTake?.Invoke(balloon.pAnswer!) != true) return;
        if (balloon.pAnswer!.IsCorrectAnswer) Keep(balloon);
        else StartRoutine(balloon.Burst());
    }

    /// <summary>The balloon flies to the cloud.</summary>
    private void Keep(AnswerBalloon balloon)
    {
        var widget = balloon.Get<UIWidget>()!;
        var kept = widget.Duplicate();
        AddWidget(kept);
        (kept.pVisible, kept.pState, kept.pLocalPosition) = (true, WidgetState.NOT_INTERACTIVE, widget.pLocalPosition);
        balloon.Leave();
        Tween.MoveLocalTo(kept.Owner, kept.pLocalPosition, new Vector3(_KeptPlaces[mKept++ % _KeptPlaces.Length], 0), new TweenParam(KeepTime, EaseType.EaseInOutQuad));
        Tween.ScaleTo(kept.Owner, Vector2.One, new Vector2(_KeptScale), new TweenParam(KeepTime, EaseType.EaseInOutQuad));
    }
}
