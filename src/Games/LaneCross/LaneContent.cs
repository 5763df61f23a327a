namespace ZVQMiniGames.LaneCross;

/// <summary>Shows questions and answers in the world.</summary>
internal static class LaneContent
{
    /// <summary>Shows the picture in the given size, or the text if there is no picture.</summary>
    public static void Show(Base? content, SpriteRenderer icon, float size, TextMesh? text)
    {
        var picture = content.GetPicture();
        icon.Sprite =
            picture == null
                ? null
                : Sprite.Create(
                    picture,
                    new Rect(0, 0, picture.Width, picture.Height),
                    new Vector2(.5f),
                    Math.Max(picture.Width, picture.Height) / size
                );
        if (text != null)
            text.Content = picture == null ? content.GetText() : "";
    }
}
