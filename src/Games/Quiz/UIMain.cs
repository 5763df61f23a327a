namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using DEZidaz.Tween;

/// <summary>The sky: the question on its card, and the balloons.</summary>
public class UIMain : UI
{
    private const float KeepTime = 1.1f;

    public GameManager _GameManager;

    /// <summary>Hidden when the question is only heard.</summary>
    public UIWidget m_QuestionArea;

    /// <summary>Where the right balloons stay, tied to the owl's cloud, and how large.</summary>
    public Vector2[] _KeptPlaces;
    public float _KeptScale = .36f;

    private int mKept;

    public void DisplayQuestion(Question question)
    {
        var picture = question.GetPicture();
        var text = picture == null ? string.Join(' ', (question.Parts ?? []).Where(part => part.AssetType == nameof(AssetType.Text) && !string.IsNullOrEmpty(part.Description)).Select(part => part.Description)) : "";
        m_QuestionArea.pText = text;
        m_QuestionArea.pTexture = picture;
        m_QuestionArea.pTextureColor = picture == null ? Color.Clear : Color.White;
        m_QuestionArea.pVisible = picture != null || text.Length > 0;
    }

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
        if (widget.Get<AnswerBalloon>() is { } balloon) _GameManager.OnAnswerBalloonClicked(balloon);
    }
}
