namespace DEZidaz;

/// <summary>What a file is, and so what a finished download yields.</summary>
public enum ResourceType
{
    NONE,
    ASSET_BUNDLE,
    IMAGE,
    MOVIE,
    TEXT_ASSET,
    AUDIO,
    NONSTREAMING_AUDIO,
    XML,
    BINARY,
}
