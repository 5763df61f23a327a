namespace Zidaz;

using SkiaSharp;

/// <summary>
/// Text layout: word wrap, kerning, alignment and glyph positions of one text, and the Skia text blobs to draw. Only
/// recalculated when the text or its rectangle changes.
/// </summary>
internal sealed class TextLayout
{
    /// <summary>Tolerance in units for rounding errors in summed advance widths.</summary>
    private const float Tolerance = .01f;

    private static readonly RichText Reader = new();
    private static readonly SKTextBlobBuilder Builder = new();
    private static ushort[] mIds = new ushort[64];
    private static int[] mKerning = new int[64];
    private static SKPoint[] mPoints = new SKPoint[64];

    private readonly List<TextGlyph> mGlyphs = [];

    /// <summary>Glyphs in display order from left to right. The same list as the source unless there is right-to-left text.</summary>
    private List<TextGlyph> mShown = [];
    private readonly List<(SKTextBlob Blob, uint Color)> mPieces = [];

    public List<TextRow> Rows { get; } = [];

    /// <summary>Bounds of all glyphs, from the pivot, with y down.</summary>
    public SKRect DrawnBounds
    {
        get
        {
            var reach = SKRect.Empty;
            foreach (var (blob, _) in mPieces)
                reach = reach.IsEmpty ? blob.Bounds : SKRect.Union(reach, blob.Bounds);
            return reach;
        }
    }

    /// <summary>The characters of a row, without tags.</summary>
    public string Read(TextRow row) => string.Concat(mGlyphs[row.First..row.End].Select(glyph => glyph.Character));

    public void Read(string text, Font font, FontStyle style, bool rich)
    {
        Reader.Read(text, style, rich, font, mGlyphs);
        if (mGlyphs.Count > mIds.Length)
        {
            mIds = new ushort[mGlyphs.Count * 2];
            mKerning = new int[mIds.Length];
            mPoints = new SKPoint[mIds.Length];
        }
        mShown = mGlyphs;
        if (RightToLeft.Has(mGlyphs))
        {
            RightToLeft.Prepare(mGlyphs);
            mShown = [];
        }
        for (int first = 0, end; first < mGlyphs.Count; first = end)
        {
            end = EndOfRun(mGlyphs, first, mGlyphs.Count);
            Kern(first, end);
        }
    }

    /// <summary>Breaks the text into rows (word wrap) and returns its size. With whole words, a long word may exceed the width.</summary>
    public Vector2 Measure(float size, float spacing, float width, bool keepsWords = false)
    {
        Break(size, width, keepsWords);
        var whole = Vector2.Zero;
        foreach (var row in Rows)
            whole = new Vector2(Math.Max(whole.X, row.Width), whole.Y + HeightOf(row, spacing));
        return whole;
    }

    /// <summary>Finds the largest font size at which the text fits without splitting a word, or returns the smallest if none does.</summary>
    public int FindSize(int smallest, int largest, float spacing, Vector2 room, bool wraps)
    {
        while (smallest < largest)
        {
            var middle = (smallest + largest + 1) / 2;
            var taken = Measure(middle, spacing, wraps ? room.X : float.PositiveInfinity, keepsWords: true);
            if (taken.X <= room.X + Tolerance && taken.Y <= room.Y + Tolerance)
                smallest = middle;
            else
                largest = middle - 1;
        }
        return smallest;
    }

    /// <summary>Breaks the text into rows and aligns them in an area. Rows that don't fit the height are dropped, except for the first one.</summary>
    public void Place(
        Rect area,
        float size,
        float spacing,
        TextAlignment alignment,
        bool wraps,
        bool cuts,
        bool keepsWords = false
    )
    {
        var height = Measure(size, spacing, wraps ? area.Width : float.PositiveInfinity, keepsWords).Y;
        while (cuts && Rows.Count > 1 && height > area.Height + .5f)
        {
            height -= HeightOf(Rows[^1], spacing);
            Rows.RemoveAt(Rows.Count - 1);
        }
        var column = (int)alignment % 3;
        var line = (int)alignment / 3;
        var top = area.Top - (area.Height - height) * line / 2;
        for (var i = 0; i < Rows.Count; i++)
        {
            var row = Rows[i];
            Rows[i] = row with
            {
                Left = area.Left + (area.Width - row.Width) * column / 2,
                Baseline = top - row.Size * FontFace.Ascent,
            };
            top -= HeightOf(row, spacing);
        }
        if (mShown != mGlyphs)
        {
            mShown.Clear();
            mShown.AddRange(mGlyphs);
            foreach (var row in Rows)
                RightToLeft.Order(mShown, row.First, row.End);
        }
        Build(size);
    }

    public void Draw(CanvasBrush brush)
    {
        foreach (var (blob, color) in mPieces)
        {
            if (color == 0)
            {
                brush.Draw(blob, brush.Color);
                continue;
            }
            var written = Color.FromArgb(color);
            brush.Draw(blob, written.WithAlpha(written.A * brush.Color.A));
        }
    }

    public void Clear()
    {
        foreach (var (blob, _) in mPieces)
            blob.Dispose();
        mPieces.Clear();
    }

    /// <summary>Returns the position of the caret in front of a character of the source text, on the baseline.</summary>
    public Vector2 PositionOf(int index, float size)
    {
        var position = Vector2.Zero;
        foreach (var row in Rows)
        {
            position = new Vector2(row.Left, row.Baseline);
            if (mShown != mGlyphs && FindAmong(row, index, size) is { } x)
                return position with { X = x };
            for (var i = row.First; i < mGlyphs.Count && (i < row.End || mGlyphs[i].Character == ' '); i++)
            {
                if (mGlyphs[i].Source >= index)
                    return position;
                position.X += mGlyphs[i].Advance * SizeOf(mGlyphs[i], size);
            }
            if (row.End < mGlyphs.Count && mGlyphs[row.End].Source >= index)
                return position;
        }
        return position;
    }

    /// <summary>Returns the index in the source text that is nearest to a point.</summary>
    public int IndexAt(Vector2 point, float size, int length)
    {
        if (Rows.Count == 0)
            return 0;
        var row = Rows[^1];
        foreach (var candidate in Rows)
        {
            if (point.Y < candidate.Baseline - candidate.Size * FontFace.Descent)
                continue;
            row = candidate;
            break;
        }
        var x = row.Left;
        for (var i = row.First; i < row.End; i++)
        {
            var glyph = mShown[i];
            var width = glyph.Advance * SizeOf(glyph, size);
            if (point.X < x + width / 2)
                return glyph.Level == 1 ? After(glyph, length) : glyph.Source;
            x += width;
        }
        if (row.End > row.First && mShown[row.End - 1] is { Level: 1 } last)
            return last.Source;
        return row.End < mGlyphs.Count ? mGlyphs[row.End].Source : length;
    }

    private static bool IsSpace(TextGlyph glyph) => glyph.Character is ' ' or '\t';

    private static float SizeOf(TextGlyph glyph, float size) => glyph.Size > 0 ? glyph.Size : size;

    private static float HeightOf(TextRow row, float spacing) => row.Size * FontFace.RowHeight * spacing;

    private static int EndOfRun(List<TextGlyph> glyphs, int first, int limit)
    {
        var look = glyphs[first];
        var end = first + 1;
        while (
            end < limit
            && glyphs[end].Face == look.Face
            && glyphs[end].Style == look.Style
            && glyphs[end].Size == look.Size
            && glyphs[end].Color == look.Color
        )
            end++;
        return end;
    }

    // Finds the caret position in a row with right-to-left text. Returns null if the index is on a later row.
    private float? FindAmong(TextRow row, int index, float size)
    {
        var x = row.Left;
        var found = (float?)null;
        var nearest = int.MaxValue;
        var last = -1;
        var end = x;
        for (var i = row.First; i < row.End; i++)
        {
            var glyph = mShown[i];
            var next = x + glyph.Advance * SizeOf(glyph, size);
            if (glyph.Source >= index && glyph.Source < nearest)
            {
                nearest = glyph.Source;
                found = glyph.Level == 1 ? next : x;
            }
            if (glyph.Source > last)
            {
                last = glyph.Source;
                end = glyph.Level == 1 ? x : next;
            }
            x = next;
        }
        return found ?? (row.End == mGlyphs.Count ? end : null);
    }

    private int After(TextGlyph glyph, int length)
    {
        var after = length;
        foreach (var other in mGlyphs)
            if (other.Source > glyph.Source && other.Source < after)
                after = other.Source;
        return after;
    }

    private void Kern(int first, int end)
    {
        var count = end - first;
        if (count < 2)
            return;
        for (var i = 0; i < count; i++)
            mIds[i] = mGlyphs[first + i].Glyph;
        var face = mGlyphs[first].Face;
        face.GetKerning(mIds.AsSpan(0, count), mKerning.AsSpan(0, count - 1));
        for (var i = 0; i < count - 1; i++)
            if (mKerning[i] != 0)
                mGlyphs[first + i] = mGlyphs[first + i] with
                {
                    Advance = mGlyphs[first + i].Advance + face.ToFraction(mKerning[i]),
                };
    }

    // A hyphen between digits, as in "37-10", doesn't allow a line break.
    private bool IsHyphen(int index) =>
        mGlyphs[index].Character == '-'
        && index > 0
        && index + 1 < mGlyphs.Count
        && !char.IsAsciiDigit(mGlyphs[index - 1].Character)
        && !char.IsAsciiDigit(mGlyphs[index + 1].Character);

    private void Break(float size, float width, bool keepsWords)
    {
        Rows.Clear();
        for (var first = 0; first <= mGlyphs.Count; )
            first = AddRow(first, size, width, keepsWords);
    }

    /// <summary>Adds one row and returns the index where the next one starts. That is beyond the end after the last row.</summary>
    private int AddRow(int first, float size, float width, bool keepsWords)
    {
        // Last possible line break: its index, the width of the row up to there, and the start of the next row.
        var wordEnd = -1;
        var wordWidth = 0f;
        var next = 0;
        var x = 0f;
        var visible = 0f;
        var tallest = 0f;
        var i = first;
        for (; i < mGlyphs.Count && mGlyphs[i].Character != '\n'; i++)
        {
            var own = SizeOf(mGlyphs[i], size);
            x += mGlyphs[i].Advance * own;
            if (IsSpace(mGlyphs[i]))
            {
                // Several spaces in a row count as one line break.
                if (i > first && !IsSpace(mGlyphs[i - 1]))
                {
                    wordEnd = i;
                    wordWidth = visible;
                }
                next = i + 1;
                continue;
            }
            if (x > width + Tolerance && i > first && (wordEnd > first || !keepsWords))
                break;
            visible = x;
            tallest = Math.Max(tallest, own);
            if (IsHyphen(i))
            {
                wordEnd = i + 1;
                wordWidth = x;
                next = i + 1;
            }
        }
        if (tallest == 0)
            tallest = first < mGlyphs.Count ? SizeOf(mGlyphs[first], size) : size;
        var fits = i == mGlyphs.Count || mGlyphs[i].Character == '\n';
        if (!fits && wordEnd > first)
        {
            Rows.Add(new TextRow(first, wordEnd, wordWidth, tallest));
            return next;
        }
        Rows.Add(new TextRow(first, i, visible, tallest));
        return fits ? i + 1 : i;
    }

    /// <summary>Builds text blobs, one for each change of color. Plain text needs only one.</summary>
    private void Build(float size)
    {
        Clear();
        var color = 0u;
        var filled = false;
        foreach (var row in Rows)
        {
            var x = row.Left;
            for (int first = row.First, end; first < row.End; first = end)
            {
                end = EndOfRun(mShown, first, row.End);
                if (filled && mShown[first].Color != color)
                {
                    mPieces.Add((Builder.Build()!, color));
                    filled = false;
                }
                color = mShown[first].Color;
                filled |= AddRun(first, end, ref x, row.Baseline, size);
            }
        }
        if (filled)
            mPieces.Add((Builder.Build()!, color));
    }

    /// <summary>Adds glyphs with the same formatting, starting at x. Returns false if none of them is visible.</summary>
    private bool AddRun(int first, int end, ref float x, float baseline, float size)
    {
        var look = mShown[first];
        var own = SizeOf(look, size);
        var count = 0;
        for (var i = first; i < end; i++)
        {
            if (!IsSpace(mShown[i]))
            {
                mIds[count] = mShown[i].Glyph;
                mPoints[count++] = new SKPoint(x, -baseline);
            }
            x += mShown[i].Advance * own;
        }
        if (count == 0)
            return false;
        var font = look.Face.At(own, look.Style.HasFlag(FontStyle.Italic));
        Builder.AddPositionedRun(mIds.AsSpan(0, count), font, mPoints.AsSpan(0, count));
        return true;
    }
}
