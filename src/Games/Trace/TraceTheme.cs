namespace ZVQMiniGames.TraceMode.Savandra;

/// <summary>Background for tracing, with its line color and its music.</summary>
[SceneRecord]
public class TraceTheme
{
    public Sprite? _Background;

    /// <summary>Color of the line on this background.</summary>
    public Color _LineColor = Color.White;
    public SoundClip? _AmbientMusic;
}
