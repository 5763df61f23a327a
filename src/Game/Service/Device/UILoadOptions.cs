namespace DEZidaz;

/// <summary>Where a large screen opens.</summary>
public enum UILoadOptions
{
    AUTO,
    NEW_SCENE,
    CURRENT_SCENE,
}
