namespace DEZidaz.Video;

/// <summary>Background music of a film, which is muted if the family has switched music off. The voices are always audible.</summary>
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
