namespace DEZidaz.Pet.Activity;

/// <summary>What one can do with a pet.</summary>
public class ActivityDataConfig : SettingsAsset
{
    public ActivityInfo m_ActivityInfo = new();

    public ActivityInfo pActivityInfo => m_ActivityInfo;
}
