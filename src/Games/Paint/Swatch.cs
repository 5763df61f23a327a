namespace ZVQMiniGames.PaintBy.Match;

/// <summary>A colour, what stands on its pot, and what stands where it belongs.</summary>
public class Swatch
{
    public Color32 _SwatchColor;
    public required SwatchContent _SwatchQuestion;
    public required SwatchContent _SwatchAnswer;

    /// <summary>Pixels of the picture from its upper left corner, down as negative numbers.</summary>
    public Vector2[] _SwatchAnswerPos = [];
    public SoundClip? _SwatchAudio;
}
