namespace ZVQMiniGames.SearchMode;

/// <summary>A land that can be searched. What hides there are its "Stickers": "Sticker1", "Sticker2" …</summary>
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
