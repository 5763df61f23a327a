namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using DEZidaz.Tween;

/// <summary>Quiz screen: the question on its card, and the right balloons found so far.</summary>
public class UIMain : UI
{
    private const float KeepTime = .7f;
    private const float Above = 420;

    /// <summary>Card with the question; hidden if the question is only spoken.</summary>
    public UIWidget m_QuestionArea;

    /// <summary>Positions and scale of the right balloons, which stay tied to the cloud.</summary>
    public Vector2[] _KeptPlaces;
    public float _KeptScale = .36f;

    private readonly List<UIWidget> mKept = [];

    public void DisplayQuestion(Question question) => m_QuestionArea.pVisible = question.ShowOn(m_QuestionArea);

    /// <summary>Brings the right balloon, which has flown away, back to the cloud.</summary>
    public void Keep(AnswerBalloon balloon)
    {
        var kept = balloon.m_RootTransform.Duplicate();
        AddWidget(kept);
        // Beside the next question, what was counted, worked out or read would look like its answer.
        if (balloon.pAnswer.GetResults().Length > 0)
            kept.Owner.FindChild(balloon.mAnswerArea.Name)!.Active = false;
        var place = new Vector3(_KeptPlaces[mKept.Count % _KeptPlaces.Length], 0);
        mKept.Add(kept);
        kept.pLocalScale = new Vector3(_KeptScale, _KeptScale, 1);
        Tween.MoveLocalTo(
            kept.Owner,
            place + new Vector3(0, Above, 0),
            place,
            new TweenParam(KeepTime, EaseType.EaseOutQuad)
        );
    }

    /// <summary>Lets the balloons on the cloud fly away, to make room for the next round.</summary>
    public void LetGo()
    {
        foreach (var kept in mKept)
            Tween.MoveLocalTo(
                kept.Owner,
                kept.pLocalPosition,
                kept.pLocalPosition + new Vector3(0, Above, 0),
                new TweenParam(KeepTime, EaseType.EaseInQuad, _ => RemoveWidget(kept, true))
            );
        mKept.Clear();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        widget.Get<AnswerBalloon>().OrNull()?.OnClick();
    }
}
