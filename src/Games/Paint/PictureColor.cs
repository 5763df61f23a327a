namespace ZVQMiniGames.PaintBy.Match;

/// <summary>Estimates the main color of a picture.</summary>
public static class PictureColor
{
    /// <summary>Distance between two sampled pixels, as a few samples are accurate enough.</summary>
    private const int Step = 13;
    private const float Grey = .12f;

    /// <summary>Average color, weighted by chroma and opacity; null for a picture without color.</summary>
    public static Color? Find(Texture? picture)
    {
        if (picture == null)
            return null;
        var sum = Vector3.Zero;
        var weight = 0f;
        for (var i = 0; i < picture.Pixels.Length; i += Step)
        {
            Color pixel = picture.Pixels[i];
            // Bright colors count more than shadows and outlines.
            var strength =
                pixel.A
                * (Math.Max(pixel.R, Math.Max(pixel.G, pixel.B)) - Math.Min(pixel.R, Math.Min(pixel.G, pixel.B)));
            sum += new Vector3(pixel.R, pixel.G, pixel.B) * strength;
            weight += strength;
        }
        if (weight < Grey * picture.Pixels.Length / Step / 4)
            return null;
        sum /= weight;
        return new Color(sum.X, sum.Y, sum.Z);
    }

    public static float Difference(Color a, Color b) => new Vector3(a.R - b.R, a.G - b.G, a.B - b.B).LengthSquared();
}
