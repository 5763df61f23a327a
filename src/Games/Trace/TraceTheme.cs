namespace ZVQMiniGames.TraceMode.Savandra;

/// <summary>Where the child traces, and what is heard there.</summary>
[SceneRecord]
public class TraceTheme
{
    public Sprite? _Background;
    public SoundClip? _AmbientMusic;
}
