namespace DEZidaz.Pet.Activity;

/// <summary>Settings asset with the pet activities that a scene offers.</summary>
public class ActivityDataConfig : SettingsAsset
{
    public ActivityInfo m_ActivityInfo = new();

    public ActivityInfo pActivityInfo => m_ActivityInfo;
}
