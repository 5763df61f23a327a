namespace ZVQMiniGames.Chompel.Book;

using DEZidaz.Tween;

/// <summary>The question above the board, a mark for each right answer, and the creature's lives.</summary>
public class UIHUD : UIGameHUD
{
    public Sprite _ImageChecked;
    public Image? _AnswerImage;
    public Text? _QuestionTextBase, _QuestionTextCI;
    public UIWidget? _MunchBtn;
    public string _MunchBtnMessage = "OnMunch";
    public UIMenu _UIMenu;
    public UIWidget _Template;

    /// <summary>One for each life.</summary>
    public SceneObject[] _Hearts;

    public void SetQuestion(Question question)
    {
        var texts = (question.Parts ?? []).Where(part => part.AssetType == nameof(AssetType.Text)).Select(part => part.Description ?? "").ToArray();
        if (_QuestionTextBase != null && texts is [{ Length: > 0 } first, ..]) _QuestionTextBase.Content = first;
        if (_QuestionTextCI != null && texts is [_, { Length: > 0 } second, ..])
        {
            _QuestionTextCI.Owner.Parent!.Active = true;
            _QuestionTextCI.Content = second;
        }
        if (_AnswerImage == null) return;
        var picture = question.GetPicture();
        _AnswerImage.Owner.Parent!.Active = picture != null;
        if (picture != null) _AnswerImage.Sprite = picture.ToSprite(Vector2.Zero);
    }

    public void CreateAnswerMenu(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var mark = _Template.Duplicate();
            mark.Owner.Active = true;
            _UIMenu.AddWidget(mark);
        }
    }

    /// <param name="numAnswered">From 1.</param>
    public void UpdateAnswerStatus(int numAnswered)
    {
        if (_UIMenu.pChildWidgets.ElementAtOrDefault(numAnswered - 1) is not { } mark) return;
        mark.pSprite = _ImageChecked;
        mark.pColor = Color.White;
        Tween.ScaleTo(mark.Owner, new Vector2(1.6f), Vector2.One, new TweenParam(.4f, EaseType.EaseOutBack));
    }

    public void ShowLives(int count)
    {
        for (var i = 0; i < _Hearts.Length; i++) _Hearts[i].Active = i < count;
    }

    public void ShowMunchBtn(bool show)
    {
        if (_MunchBtn != null) _MunchBtn.pVisible = show;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        if (widget == _MunchBtn && _EventObject != null) _EventObject.Send(_MunchBtnMessage);
        base.OnClick(widget, eventData);
    }
}
