namespace ZVQMiniGames.SearchMode;

/// <summary>Picture of a land to search. Its child object "Stickers" holds the hiding places "Sticker1", "Sticker2" and so on.</summary>
public class SearchModeBG : Component
{
    public Texture _BackgroundTexture;
    public SoundClip? _BackgroundMusic;

    protected override void Start()
    {
        Get<RawImage>()!.Texture = _BackgroundTexture;
        if (
            _BackgroundMusic != null
            && SoundChannel.Play(_BackgroundMusic, SoundChannel.MusicPool, true) is { } channel
        )
            channel.pLoop = true;
    }
}
