namespace DEZidaz.Video;

/// <summary>The melody below a film's words. It is silent where the family has switched the music off; the words are always heard.</summary>
public class FilmTune : Component
{
    public SoundClip _Clip;

    protected override void LateUpdate()
    {
        foreach (var part in Owner.Components)
            if (part is SoundSource source && source.Clip == _Clip)
                source.Mute = SoundChannel.pTurnOffMusicGroup;
    }
}
