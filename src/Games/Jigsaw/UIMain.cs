namespace ZVQMiniGames.Puzzle.Jigsaw;

/// <summary>Screen of the jigsaw game: a kitchen table with a frame, in which a faint picture shows where the pieces belong.</summary>
public class UIMain : UIPuzzle
{
    public UIWidget _PlayAreaMaskOutline;

    /// <summary>Size of the complete picture on the screen.</summary>
    public Vector2 _ImageSize;

    /// <summary>Size of the picture for which the pieces' patterns are drawn.</summary>
    public Vector2 _BaseImageSize = new(525, 394);

    /// <summary>Largest scale of pieces that are still waiting.</summary>
    public float _PieceScaleFactor = .45f;

    public Vector2 _ScaleFactor => _ImageSize / _BaseImageSize;

    /// <summary>Shows the question's picture faintly and returns its pieces, or none if there is no picture.</summary>
    public PuzzleItemUserData[] SetQuestion(Question question, Pattern pattern)
    {
        if (question.GetPicture() is not { } picture)
        {
            ZVDebug.LogError("Texture Asset is Null");
            return [];
        }
        var pieces = SetUpPuzzlePieces(picture, UpdatePuzzleData(pattern));
        Show(
            new PuzzleData
            {
                _ContainerBkgTexture = picture.ToSprite(new Vector2(.5f)),
                _ContainerBkgScale = _ImageSize,
                _PuzzleItemData = pieces,
            }
        );
        _PlayAreaMaskOutline.pSprite = pattern._MaskOutline;
        return pieces;
    }

    /// <summary>Scales a pattern to the size of the picture. The original stays unchanged.</summary>
    private Pattern UpdatePuzzleData(Pattern pattern) =>
        _ScaleFactor == Vector2.One
            ? pattern
            : new Pattern
            {
                _Masks = Array.ConvertAll(pattern._Masks, mask =>
                    Utilities.ScaleTexture(
                        mask,
                        (int)(mask.Width * _ScaleFactor.X),
                        (int)(mask.Height * _ScaleFactor.Y)
                    )
                ),
                _MaskOutline = pattern._MaskOutline,
                _PiecePosArray = Array.ConvertAll(pattern._PiecePosArray, corner => corner * _ScaleFactor),
            };

    private PuzzleItemUserData[] SetUpPuzzlePieces(Texture picture, Pattern pattern)
    {
        var scaled = Utilities.ScaleTexture(picture, (int)_ImageSize.X, (int)_ImageSize.Y);
        return
        [
            .. pattern._Masks.Select(
                (mask, i) =>
                {
                    var corner = pattern._PiecePosArray[i];
                    var size = new Vector2(mask.Width, mask.Height);
                    return new Piece
                    {
                        _DraggableItemTexture = Cut(scaled, mask, corner).ToSprite(new Vector2(.5f)),
                        _DraggableItemScale = size,
                        _TargetContainerPosition = new Vector2(
                            corner.X + size.X / 2 - _ImageSize.X / 2,
                            _ImageSize.Y / 2 - corner.Y - size.Y / 2
                        ),
                    };
                }
            ),
        ];
    }

    /// <summary>Cuts out the part of a picture that lies under a mask.</summary>
    public static Texture Cut(Texture picture, Texture mask, Vector2 corner)
    {
        var piece = new Texture(mask.Width, mask.Height);
        var from = picture.Pixels;
        var shape = mask.Pixels;
        var to = piece.Pixels;
        // Rows of pixels are counted from the bottom.
        var left = (int)corner.X;
        var low = picture.Height - (int)corner.Y - mask.Height;
        for (var y = Math.Max(0, -low); y < mask.Height && low + y < picture.Height; y++)
        for (var x = 0; x < mask.Width && left + x < picture.Width; x++)
            to[y * mask.Width + x] = from[(low + y) * picture.Width + left + x] with
            {
                A = shape[y * mask.Width + x].A,
            };
        piece.Apply();
        return piece;
    }

    /// <summary>Piece of the jigsaw. It snaps in if the center of its place lies within its bounds.</summary>
    private sealed class Piece : PuzzleItemUserData
    {
        public override bool Fits(Vector2 way)
        {
            var half = _DraggableItemScale / 2;
            return way.X >= -half.X && way.X < half.X && way.Y >= -half.Y && way.Y < half.Y;
        }
    }
}
