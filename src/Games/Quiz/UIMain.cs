namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using DEZidaz.Tween;

/// <summary>The sky: the question on its card, and the balloons that were right.</summary>
public class UIMain : UI
{
    private const float KeepTime = 1.1f;

    /// <summary>Hidden when the question is only heard.</summary>
    public UIWidget m_QuestionArea;

    /// <summary>Where the right balloons stay, tied to the cloud, and how large.</summary>
    public Vector2[] _KeptPlaces;
    public float _KeptScale = .36f;

    private int mKept;

    public void DisplayQuestion(Question question) => m_QuestionArea.pVisible = question.ShowOn(m_QuestionArea);

    /// <summary>The balloon flies to the cloud.</summary>
    public void Keep(AnswerBalloon balloon)
    {
        var widget = balloon.Get<UIWidget>()!;
        var kept = widget.Duplicate();
        AddWidget(kept);
        (kept.pVisible, kept.pState, kept.pLocalPosition) = (true, WidgetState.NOT_INTERACTIVE, widget.pLocalPosition);
        balloon.Leave();
        Tween.MoveLocalTo(kept.Owner, kept.pLocalPosition, new Vector3(_KeptPlaces[mKept++ % _KeptPlaces.Length], 0), new TweenParam(KeepTime, EaseType.EaseInOutQuad));
        Tween.ScaleTo(kept.Owner, Vector2.One, new Vector2(_KeptScale), new TweenParam(KeepTime, EaseType.EaseInOutQuad));
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        widget.Get<AnswerBalloon>().OrNull()?.OnClick();
    }
}
