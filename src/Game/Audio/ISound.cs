namespace DEZidaz;

/// <summary>Sound that is set up and ready to be played.</summary>
public interface ISound
{
    /// <summary>Plays the sound. Returns its channel, or null if none was free.</summary>
    SoundChannel? Play(bool inForce = false);
}
