namespace ZVQMiniGames.Puzzle.Jigsaw;

/// <summary>The kitchen table: a frame with a faint picture, which is cut into pieces.</summary>
public class UIMain : UIPuzzle
{
    public UIWidget _PlayAreaMaskOutline;

    /// <summary>For which the patterns are drawn.</summary>
    public Vector2 _BaseImageSize = new(680, 510);

    /// <summary>Shows the picture faintly, and gives its pieces with the middles of their places.</summary>
    public List<(Sprite Picture, Vector2 Place)> SetUpPuzzle(Texture picture, Pattern pattern)
    {
        ShowPage(picture.ToSprite(new Vector2(.5f)));
        _PlayAreaMaskOutline.pSprite = pattern._MaskOutline;
        var scaled = Utilities.ScaleTexture(picture, (int)_BaseImageSize.X, (int)_BaseImageSize.Y);
        return [.. pattern._Masks.Select((mask, i) =>
        {
            var (corner, size) = (pattern._PiecePosArray[i], new Vector2(mask.Width, mask.Height));
            var place = new Vector2(corner.X + size.X / 2 - _BaseImageSize.X / 2, _BaseImageSize.Y / 2 - corner.Y - size.Y / 2);
            return (Cut(scaled, mask, corner).ToSprite(new Vector2(.5f))!, place);
        })];
    }

    /// <summary>The part of a picture under a mask.</summary>
    public static Texture Cut(Texture picture, Texture mask, Vector2 corner)
    {
        var piece = new Texture(mask.Width, mask.Height);
        var from = picture.Pixels;
        var shape = mask.Pixels;
        var to = piece.Pixels;
        // Rows count from below.
        var (left, low) = ((int)corner.X, picture.Height - (int)corner.Y - mask.Height);
        for (var y = Math.Max(0, -low); y < mask.Height && low + y < picture.Height; y++)
            for (var x = 0; x < mask.Width && left + x < picture.Width; x++)
                to[y * mask.Width + x] = from[(low + y) * picture.Width + left + x] with { A = shape[y * mask.Width + x].A };
        piece.Apply();
        return piece;
    }
}
