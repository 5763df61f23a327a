namespace ZVQMiniGames.TraceMode.Savandra;

/// <summary>Where the child traces, and what is heard there.</summary>
[SceneRecord]
public class TraceTheme
{
    public Sprite? _Background;

    /// <summary>Of the line, as it looks on this ground.</summary>
    public Color _LineColor = Color.White;
    public SoundClip? _AmbientMusic;
}
