namespace ZVQMiniGames;

/// <summary>
/// Looks after what a card shows, whoever puts it there: a picture that is white at its edge gets a tint behind it, and a word that is
/// too long for the smallest letters widens its card.
/// </summary>
public class CardFace : Component
{
    /// <summary>Pixels between two rows that are looked at, and of a soft edge.</summary>
    private const int Step = 8;
    private const int Rim = 3;
    private const byte Seen = 128;
    private const byte Pale = 205;

    /// <summary>No word gets smaller than this because of others.</summary>
    private const int Readable = 32;

    public RawImage _Picture;
    public Text _Word;
    public Graphic _Tint;

    /// <summary>The game has different cards for questions and for answers: each kind has a size of its own.</summary>
    public bool _IsApart;

    private Texture? mPicture;
    private string mWord = "";
    private float mGrowth;

    /// <summary>The size of letters that the card allows.</summary>
    private int mLargest;

    /// <summary>A face that fills its card grows with it, another one alone.</summary>
    private RectTransform Card => Owner.Rect!.AnchorMin == Owner.Rect.AnchorMax ? Owner.Rect : Owner.Parent!.Rect!;

    protected override void LateUpdate()
    {
        if (_Picture.Texture != mPicture)
        {
            mPicture = _Picture.Texture;
            _Picture.Owner.Active = mPicture != null;
            _Tint.Owner.Active = mPicture != null && IsLostOnWhite(mPicture);
        }
        if (_Word.Content == mWord)
            return;
        mWord = _Word.Content;
        if (mWord.Length == 0)
            Grow(0);
        else
            Fit(Lettering.FindWidest(mWord, _IsApart));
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

    /// <summary>Most of its left and right edge is white.</summary>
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
