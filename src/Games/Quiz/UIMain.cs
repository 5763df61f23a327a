namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

/// <summary>The sky: the question on its card, and the balloons.</summary>
public class UIMain : UI
{
    public GameManager _GameManager;

    /// <summary>Hidden when the question is only heard.</summary>
    public UIWidget m_QuestionArea;

    public void DisplayQuestion(Question question)
    {
        var picture = question.GetPicture();
        var text = picture == null ? string.Join(' ', (question.Parts ?? []).Where(part => part.AssetType == nameof(AssetType.Text) && !string.IsNullOrEmpty(part.Description)).Select(part => part.Description)) : "";
        m_QuestionArea.pText = text;
        m_QuestionArea.pTexture = picture;
        m_QuestionArea.pTextureColor = picture == null ? Color.Clear : Color.White;
        m_QuestionArea.pVisible = picture != null || text.Length > 0;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Get<AnswerBalloon>() is { } balloon) _GameManager.OnAnswerBalloonClicked(balloon);
    }
}
