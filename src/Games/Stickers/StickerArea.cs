namespace ZVQMiniGames.StickerBook;

/// <summary>
/// Touch area of a sticker: its whole rectangle, so that thin ones are easy to grab, except where another sticker's picture can be seen.
/// </summary>
public class StickerArea : NonDrawableGraphic
{
    /// <summary>Alpha from which a pixel counts as visible.</summary>
    private const float Seen = .1f;

    public override bool Hits(Vector2 screenPoint) =>
        Shows(screenPoint)
        || !Owner.Parent!.Children.Any(other =>
            other.Get<StickerArea>() is { IsActive: true } area && area.Shows(screenPoint)
        );

    private bool Shows(Vector2 screenPoint)
    {
        var picture = Get<UIWidget>()!.pSprite.OrNull()?.Texture;
        if (picture == null || Canvas is not { } canvas)
            return false;
        UIUtility.ScreenPointToLocalPoint(Rect, screenPoint, canvas.Camera, out var local);
        var place = (local - Rect.Rect.Min) / Rect.Rect.Size;
        return Rect.Rect.Contains(local)
            && picture.GetPixel((int)(place.X * picture.Width), (int)(place.Y * picture.Height)).A > Seen;
    }
}
