namespace DEZidaz;

/// <summary>Occasions on which loading texts are shown.</summary>
public enum LoadingTextType
{
    SCENE_LOAD,
    PREFETCH,
    SPLASH_SCREEN,
}
