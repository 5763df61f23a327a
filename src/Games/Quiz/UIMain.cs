namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using DEZidaz.Tween;

/// <summary>The sky: the question on its card, and the balloons that were right.</summary>
public class UIMain : UI
{
    private const float KeepTime = .7f;
    private const float Above = 420;

    /// <summary>Hidden when the question is only heard.</summary>
    public UIWidget m_QuestionArea;

    /// <summary>Where the right balloons stay, tied to the cloud, and how large.</summary>
    public Vector2[] _KeptPlaces;
    public float _KeptScale = .36f;

    private readonly List<UIWidget> mKept = [];

    public void DisplayQuestion(Question question) => m_QuestionArea.pVisible = question.ShowOn(m_QuestionArea);

    /// <summary>The balloon that has flown away comes down to the cloud.</summary>
    public void Keep(AnswerBalloon balloon)
    {
        var kept = balloon.m_RootTransform.Duplicate();
        AddWidget(kept);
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

    /// <summary>The cloud is free for the next round's balloons.</summary>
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
