/*
 * Holds the sound clips for changes to the house and plays whichever one a caller passes to Play.
 */
namespace DEZidaz;

/// <summary>Plays the sound effects of the house.</summary>
public class DollhouseAudio : Component
{
    public SoundClip? _RoofLoadSFX;
    public SoundClip? _ZoomInSFX;
    public SoundClip? _ZoomOutSFX;
    public SoundClip? _RoomAddSFX;
    public SoundClip? _RoomRemoveSFX;
    public SoundClip? _ItemSwapSFX;

    public void Play(SoundClip? clip) => SoundChannel.Play(clip, Effects.Pool, false);
}
