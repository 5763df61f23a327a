namespace DEZidaz;

/// <summary>Groups of sounds, each of which the player can mute.</summary>
public enum PoolGroup
{
    MUSIC,
    SOUND,
}
