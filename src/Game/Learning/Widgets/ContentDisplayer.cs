namespace ZVQMiniGames;

/// <summary>
/// Shows a question or an answer in the world (its picture, or its text if there is none), and later whether it was right.
/// </summary>
public class ContentDisplayer : ZVBehaviour
{
    public TextMesh? _Text;
    public SpriteRenderer? _Icon;
    public SpriteRenderer? _CorrectIcon;
    public SpriteRenderer? _WrontIcon;
    public bool _DisplayWrongIcon = true;

    /// <summary>Size of the picture, in pixels.</summary>
    public Vector2 _IconSize = new(128);

    protected Sprite? mSprite;
    protected Renderer? mTextRenderer;
    protected Renderer? mIconRenderer;

    public TextMesh? Text => _Text;
    public SpriteRenderer? Icon => _Icon;

    protected override void OnCreate()
    {
        mTextRenderer = _Text;
        mIconRenderer = _Icon;
    }

    public virtual void SetDisplayContent(Base content) => SetDisplayContent(content.GetPicture(), content.GetText());

    public virtual void SetDisplayContent(Texture? texture, string text)
    {
        if (mSprite != null)
            Destroy(mSprite);
        mSprite =
            texture == null
                ? null
                : Utilities.ScaleTexture(texture, (int)_IconSize.X, (int)_IconSize.Y).ToSprite(new Vector2(.5f));
        Show(_CorrectIcon, false);
        Show(_WrontIcon, false);
        SetDisplayContent(mSprite, text);
    }

    public virtual void SetDisplayContent(Sprite? sprite, string text)
    {
        if (_Icon == null)
            ZVDebug.Log("The variable _Icon of Content has not been assigned. " + Name);
        else if (sprite != null || text.Length > 0)
            _Icon.Sprite = sprite;
        if (_Text == null)
            ZVDebug.Log("The variable _Text of Content has not been assigned. " + Name);
        else if (sprite == null && text.Length > 0)
            _Text.Content = text;
        SetVisibilty(true);
    }

    public virtual void SetResult(bool isCorrect)
    {
        if (isCorrect)
            Show(_CorrectIcon, true);
        else if (_DisplayWrongIcon)
            Show(_WrontIcon, true);
    }

    public virtual void SetVisibilty(bool isVisible)
    {
        Show(mTextRenderer, isVisible);
        Show(mIconRenderer, isVisible);
    }

    protected static void Show(Renderer? renderer, bool isVisible)
    {
        if (renderer != null)
            renderer.Enabled = isVisible;
    }
}
