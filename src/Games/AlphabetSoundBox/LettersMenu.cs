namespace ZVQMiniGames.SoundBox.Alphabet;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Grid of letter tiles; the fewer there are, the larger they get.</summary>
public class LettersMenu : UIMenu
{
    private const string TilePrefix = "Help";

    /// <summary>Most tiles in a single row. More take two rows, and above <see cref="MostInTwoRows"/> four.</summary>
    private const int MostInRow = 4;
    private const int MostInTwoRows = 12;

    /// <summary>Seconds between two tiles changing their brightness while the letters twinkle.</summary>
    private const float RANDOM_HIGHLIGHT_TIME = .075f;

    /// <summary>Duration of each fade, in seconds.</summary>
    private const float FadeTime = .3f;

    private static readonly Color Dim = Color.White.WithAlpha(.4f);

    /// <summary>Font size as a share of the tile; even "Ww" fits.</summary>
    private const float TextShare = .5f;

    /// <summary>Longest delay between two tiles popping up, in seconds.</summary>
    private const float DealPause = .08f;

    /// <summary>Longest time for dealing all tiles, in seconds.</summary>
    private const float DealTime = .6f;

    public Sprite _Card;
    public Sprite _GoldCard;
    public Color[] _Colors;
    public float _LargestTile = 290;

    /// <summary>Returns the letter of a tile, or null for any other widget.</summary>
    public static char? LetterOf(UIWidget widget) =>
        widget.Name.Length > TilePrefix.Length && widget.Name.StartsWith(TilePrefix, StringComparison.Ordinal)
            ? widget.Name[TilePrefix.Length]
            : null;

    /// <summary>Lays out new tiles, which pop up one after another.</summary>
    public void Deal(IReadOnlyList<char> letters)
    {
        ClearChildren();
        var grid = (GridLayout)pLayoutGroup!;
        var rows =
            letters.Count <= MostInRow ? 1
            : letters.Count <= MostInTwoRows ? 2
            : 4;
        grid.Columns = (letters.Count + rows - 1) / rows;
        var room = pRectTransform!.Size / new Vector2(grid.Columns, rows) - grid.Spacing;
        grid.Cell = new Vector2(Math.Min(_LargestTile, Math.Min(room.X, room.Y)));
        for (var i = 0; i < letters.Count; i++)
        {
            var tile = AddWidget(TilePrefix + letters[i]);
            tile.pText = Write(letters[i]);
            tile._Text!.Size = (int)(grid.Cell.X * TextShare);
            tile.pTextColor = _Colors[i % _Colors.Length];
            tile.pSprite = _Card;
            tile.Owner.PopIn(Math.Min(DealPause, DealTime / letters.Count) * i);
        }
    }

    /// <summary>Upper and lower case side by side, such as "Bb".</summary>
    public static string Write(char letter) => $"{letter}{char.ToLowerInvariant(letter)}";

    public UIWidget? FindTile(char letter) => FindWidget(TilePrefix + letter);

    public UIWidget TurnGold(char letter)
    {
        var tile = FindTile(letter)!;
        tile.pSprite = _GoldCard;
        return tile;
    }

    public void Wobble(char letter) => Wobble(FindTile(letter)!, 10);

    /// <summary>
    /// Routine (a coroutine) that fades random tiles in and out until it is stopped. The fades are slow enough never to flash.
    /// </summary>
    public IEnumerator RandomHighLightTiles()
    {
        while (true)
        {
            var tile = pChildWidgets[Chance.Range(0, pChildWidgets.Count)];
            var light = Chance.Range(0, 2) == 0 ? Dim : Color.White;
            var face = tile._Background!.Owner;
            if (tile.pColor != light && !DEZidaz.Tween.Tween.IsRunning(face))
                DEZidaz.Tween.Tween.ColorTo(face, tile.pColor, light, new TweenParam(FadeTime, EaseType.EaseInOutSine));
            yield return Wait.Seconds(RANDOM_HIGHLIGHT_TIME);
        }
    }

    /// <summary>Hints at a letter by dimming all other tiles.</summary>
    public void Shine(char letter)
    {
        foreach (var tile in pChildWidgets)
            if (LetterOf(tile) != letter)
                DEZidaz.Tween.Tween.ColorTo(
                    tile._Background!.Owner,
                    tile.pColor,
                    Dim,
                    new TweenParam(FadeTime, EaseType.EaseInOutSine)
                );
    }

    public void ResetTiles()
    {
        foreach (var tile in pChildWidgets)
        {
            var face = tile._Background!.Owner;
            DEZidaz.Tween.Tween.Stop(face);
            DEZidaz.Tween.Tween.ColorTo(
                face,
                tile.pColor,
                Color.White,
                new TweenParam(FadeTime, EaseType.EaseInOutSine, _ => tile.pColor = Color.White)
            );
        }
    }

    /// <summary>Damped wobble: each swing is smaller than the last and goes the other way.</summary>
    private static void Wobble(UIWidget tile, float degrees) =>
        DEZidaz.Tween.Tween.RotateLocalTo(
            tile.Owner,
            Vector3.Zero,
            new Vector3(0, 0, degrees),
            new TweenParam(.07f, true, EaseType.EaseOutQuad, _ =>
            {
                if (MathF.Abs(degrees) > 2)
                    Wobble(tile, degrees * -.75f);
            })
        );
}
