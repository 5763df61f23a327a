namespace DEZidaz;

/// <summary>The sounds of the house itself.</summary>
public class DollhouseAudio : Component
{
    public SoundClip? _RoofLoadSFX, _ZoomInSFX, _ZoomOutSFX, _RoomAddSFX, _RoomRemoveSFX, _ItemSwapSFX;

    public void Play(SoundClip? clip) => SoundChannel.Play(clip, Effects.Pool, false);
}
