namespace ZVQMiniGames.Chompel.Book;

using DEZidaz.Tween;

/// <summary>Munch HUD: the question, a mark for each right answer, the creature's lives and the munch button.</summary>
public class UIHUD : UIGameHUD
{
    private static readonly Color LostHeart = new(.25f, .2f, .3f, .28f);

    public Sprite _ImageChecked;
    public Image? _AnswerImage;
    public Text? _QuestionTextBase;
    public Text? _QuestionTextCI;
    public UIWidget? _MunchBtn;
    public string _MunchBtnMessage = "OnMunch";
    public UIMenu _UIMenu;
    public UIWidget _Template;
    public RectTransform? _HudBackground;

    /// <summary>Heart icon, copied for each life.</summary>
    public Image _Heart;

    private bool mBeckons;

    public void SetQuestion(Question question)
    {
        var texts = (question.Parts ?? [])
            .Where(part => part.AssetType == nameof(AssetType.Text))
            .Select(part => part.Description ?? "")
            .ToArray();
        if (_QuestionTextBase != null && texts is [{ Length: > 0 } first, ..])
            _QuestionTextBase.Content = first;
        if (_QuestionTextCI != null && texts is [_, { Length: > 0 } second, ..])
        {
            _QuestionTextCI.Owner.Parent!.Active = true;
            _QuestionTextCI.Content = second;
        }
        if (_AnswerImage == null)
            return;
        var picture = question.GetPicture();
        _AnswerImage.Owner.Parent!.Active = picture != null;
        if (_QuestionTextBase != null)
            _QuestionTextBase.Owner.Parent!.Active = picture == null && texts is [{ Length: > 0 }, ..];
        if (picture != null)
            _AnswerImage.Sprite = picture.ToSprite(Vector2.Zero);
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

    /// <param name="numAnswered">Number of right answers so far, from 1.</param>
    public void UpdateAnswerStatus(int numAnswered)
    {
        if (_UIMenu.pChildWidgets.ElementAtOrDefault(numAnswered - 1) is not { } mark)
            return;
        mark.pSprite = _ImageChecked;
        mark.pColor = Color.White;
        Tween.ScaleTo(mark.Owner, new Vector2(1.6f), Vector2.One, new TweenParam(.4f, EaseType.EaseOutBack));
    }

    /// <summary>Shows the lives as hearts. Lost ones stay as shadows, so that a child sees how many there were.</summary>
    public void ShowLives(int count)
    {
        var hearts = _Heart.Owner.Parent!;
        while (hearts.Children.Count < count)
            _Heart.Owner.Copy(hearts);
        for (var i = 0; i < hearts.Children.Count; i++)
        {
            var heart = hearts.Children[i].Get<Image>()!;
            var color = i < count ? Color.White : LostHeart;
            if (heart.Color == color)
                continue;
            heart.Color = color;
            Tween.ScaleTo(heart.Owner, new Vector2(1.5f), Vector2.One, new TweenParam(.5f, EaseType.EaseOutBack));
        }
    }

    public void ShowMunchBtn(bool show)
    {
        if (_MunchBtn != null)
            _MunchBtn.pVisible = show;
    }

    /// <summary>Makes the munch button pulse while there is something to munch.</summary>
    public void Beckon(bool isOn)
    {
        if (mBeckons == isOn || _MunchBtn == null)
            return;
        mBeckons = isOn;
        Tween.Stop(_MunchBtn.Owner);
        _MunchBtn.pLocalScale = Vector3.One;
        if (isOn)
            Tween.ScaleTo(
                _MunchBtn.Owner,
                Vector2.One,
                new Vector2(1.14f),
                new TweenParam(.45f, -1, true, EaseType.EaseInOutQuad)
            );
    }

    /// <summary>Handles the help button in scenes where the HUD is its own event object.</summary>
    public void OnHelp()
    {
        if (_HelpVO.Count > 0)
            SoundChannel.Play(_HelpVO[Chance.Range(0, _HelpVO.Count)], Speech.Pool, 5, false, Owner);
    }

    public void OnExit() => Map.OnGameExit();

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        if (widget == _MunchBtn && _EventObject != null)
            _EventObject.Send(_MunchBtnMessage);
        base.OnClick(widget, eventData);
    }
}
