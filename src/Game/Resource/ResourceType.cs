namespace DEZidaz;

/// <summary>Type of a resource, which determines the result of its download.</summary>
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
