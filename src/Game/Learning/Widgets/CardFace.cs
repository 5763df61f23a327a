namespace ZVQMiniGames;

/// <summary>
/// Keeps the content of a card readable, whoever sets it: a picture with a white edge gets a tinted background, and a word that is too long
/// even for the smallest font size widens the card.
/// </summary>
public class CardFace : Component
{
    /// <summary>Distance between two rows of pixels that are examined.</summary>
    private const int Step = 8;

    /// <summary>Width of a soft edge, in pixels.</summary>
    private const int Rim = 3;

    /// <summary>Alpha from which a pixel counts as visible.</summary>
    private const byte Seen = 128;

    /// <summary>Brightness above which a pixel counts as white.</summary>
    private const byte Pale = 205;

    /// <summary>Smallest font size to which a word shrinks because of longer ones on the board.</summary>
    private const int Readable = 32;

    public RawImage _Picture;
    public Text _Word;
    public Graphic _Tint;

    /// <summary>True if the game has different cards for questions and for answers, each with its own font size.</summary>
    public bool _IsApart;

    /// <summary>True if the words of other questions don't count, as the child never sees them side by side.</summary>
    public bool _IsAlone;

    private Texture? mPicture;
    private string mWord = "";
    private bool mIsOutdated;
    private float mGrowth;

    /// <summary>Largest font size that the card allows.</summary>
    private int mLargest;

    /// <summary>The card to be widened: the parent if this object is stretched to fill it, otherwise this object.</summary>
    private RectTransform Card => Owner.Rect!.AnchorMin == Owner.Rect.AnchorMax ? Owner.Rect : Owner.Parent!.Rect!;

    /// <summary>Adapts the font size to the other words on the board, even if this card's word stays the same.</summary>
    public void Refit() => mIsOutdated = true;

    protected override void LateUpdate()
    {
        if (_Picture.Texture != mPicture)
        {
            mPicture = _Picture.Texture;
            _Picture.Owner.Active = mPicture != null;
            _Tint.Owner.Active = mPicture != null && IsLostOnWhite(mPicture);
        }
        if (_Word.Content == mWord && !mIsOutdated)
            return;
        mIsOutdated = false;
        mWord = _Word.Content;
        if (mWord.Length == 0)
            Grow(0);
        else
            Fit(Lettering.FindWidest(mWord, _IsApart, _IsAlone));
    }

    private void Fit(string widest)
    {
        if (mLargest == 0)
            mLargest = _Word.LargestSize;
        _Word.Content = widest;
        var least = _Word.LeastWidth;
        _Word.Content = mWord;
        Grow(Math.Max(0, least - (_Word.Rect.Rect.Width - mGrowth)));
        var size = (int)(_Word.SmallestSize * _Word.Rect.Rect.Width / least);
        _Word.LargestSize = Math.Min(mLargest, Math.Max(size, Readable));
    }

    private void Grow(float growth)
    {
        Card.SizeDelta += new Vector2(growth - mGrowth, 0);
        mGrowth = growth;
    }

    /// <summary>True if the left and right edges of a picture are mostly white.</summary>
    public static bool IsLostOnWhite(Texture picture)
    {
        var pixels = picture.CopyPixels();
        var edge = 0;
        var pale = 0;
        for (var y = 0; y < picture.Height; y += Step)
        {
            var row = pixels.AsSpan(y * picture.Width, picture.Width);
            var first = 0;
            var last = row.Length - 1;
            while (first < last && row[first].A < Seen)
                first++;
            while (last > first && row[last].A < Seen)
                last--;
            if (first == last)
                continue;
            edge += 2;
            if (IsPale(row[Math.Min(first + Rim, last)]))
                pale++;
            if (IsPale(row[Math.Max(last - Rim, first)]))
                pale++;
        }
        return pale * 2 > edge;
    }

    private static bool IsPale(Color32 pixel) => Math.Min(pixel.R, Math.Min(pixel.G, pixel.B)) > Pale;
}
