namespace DEZidaz;

/// <summary>Large screens that may open inside the current scene.</summary>
public enum UiType
{
    NONE,
    Journal,
    ProfilePage,
    Store,
    Clans,
    CustomizeHUD,
}
