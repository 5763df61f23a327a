namespace ZVQMiniGames.PaintBy.Match;

/// <summary>A color, the clue on its pot, and the label on its parts of the picture.</summary>
public class Swatch
{
    public Color32 _SwatchColor;
    public required SwatchContent _SwatchQuestion;
    public required SwatchContent _SwatchAnswer;

    /// <summary>Points inside the parts to paint, in pixels from the picture's upper left corner; y is negative.</summary>
    public Vector2[] _SwatchAnswerPos = [];
    public SoundClip? _SwatchAudio;
}
