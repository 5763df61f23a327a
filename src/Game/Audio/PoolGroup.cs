namespace DEZidaz;

public enum PoolGroup
{
    MUSIC,
    SOUND,
}
