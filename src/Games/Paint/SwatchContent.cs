namespace ZVQMiniGames.PaintBy.Match;

/// <summary>A word or a picture, on a pot of paint or on its place in the picture.</summary>
public class SwatchContent
{
    public SwatchContentType _Type;
    public string _ContentText = "";
    public Sprite? _ContentImg;

    public SwatchContent(SwatchContentType type, string text)
    {
        _Type = type;
        _ContentText = text;
    }

    public SwatchContent(SwatchContentType type, Sprite? image)
    {
        _Type = type;
        _ContentImg = image;
    }

    public static SwatchContent Of(Base? content) =>
        content.GetPicture() is { } picture
            ? new SwatchContent(SwatchContentType.IMAGE, picture.ToSprite(new Vector2(.5f)))
            : new SwatchContent(SwatchContentType.TEXT, content.GetText());

    public void Show(UIWidget widget)
    {
        widget.pText = _ContentText;
        widget.pTexture = _ContentImg.OrNull()?.Texture;
    }
}
