namespace ZVQMiniGames.Sequence;

/// <summary>Screen of the games in which a row of items is put in order.</summary>
public class UIMain : UI
{
    public GameManager _GameManager;
    public UIWidget _DoneButton;

    /// <summary>Template of the slots, for games whose row lies on the screen.</summary>
    public UIWidget? _TemplateWidget;
    public Transform? _Menu;

    /// <summary>Centers of the row of items and of the row of slots.</summary>
    public Vector2 _SourceFirstItemPos;
    public Vector2 _DesFirstItemPos;
    public float _ItemSpacing = 10;
    public UIWidget? _QuestionLabel;

    public Action? _OnAnswerCheckButton;

    /// <summary>Shows the task as text and picture, if the screen has room for it.</summary>
    public void ShowTask(List<DEZidaz.Content.Asset>? prompt)
    {
        if (_QuestionLabel == null)
            return;
        var words = prompt?.Find(part => part.AssetType == nameof(AssetType.Text));
        _QuestionLabel.Owner.Active = words != null;
        SetQuestionLabel(words?.Description, prompt?.Find(part => part.AssetType == nameof(AssetType.Image))?.pTexture);
    }

    public void SetQuestionLabel(string? inText, Texture? inTexture)
    {
        if (_QuestionLabel == null)
            return;
        if (!string.IsNullOrEmpty(inText))
            _QuestionLabel.pText = inText;
        if (inTexture != null)
            _QuestionLabel.pSprite = inTexture.ToSprite(Vector2.Zero);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _DoneButton)
            _OnAnswerCheckButton?.Invoke();
    }

    protected override void OnHover(UIWidget widget, bool hovering, PointerEvent eventData)
    {
        base.OnHover(widget, hovering, eventData);
        if (hovering)
            _GameManager.ProcessHoverEnter(widget);
        else
            _GameManager.ProcessHoverExit(widget);
    }
}
