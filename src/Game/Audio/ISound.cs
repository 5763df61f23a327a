namespace DEZidaz;

/// <summary>Something set up to be played.</summary>
public interface ISound
{
    /// <summary>The channel that plays; null when none was free.</summary>
    SoundChannel? Play(bool inForce = false);
}
