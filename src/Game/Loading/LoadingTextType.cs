namespace DEZidaz;

public enum LoadingTextType
{
    SCENE_LOAD,
    PREFETCH,
    SPLASH_SCREEN,
}
