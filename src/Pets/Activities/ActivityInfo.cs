namespace DEZidaz.Pet.Activity;

/// <summary>The activity menu's entries, in display order.</summary>
[SceneRecord]
public class ActivityInfo
{
    /// <summary>Selected on start unless another activity was requested.</summary>
    public string m_DefaultActivityName;
    public ActivityMenuWidgetData[] m_ActivityMenuWidgetsData = [];

    public string pDefaultActivityName => m_DefaultActivityName;
    public ActivityMenuWidgetData[] pActivityMenuWidgetsData => m_ActivityMenuWidgetsData;
}
