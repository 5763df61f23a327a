namespace DEZidaz.Pet.Activity;

/// <summary>The menu of activities, in its order.</summary>
[SceneRecord]
public class ActivityInfo
{
    /// <summary>Begins when nobody has asked for another one.</summary>
    public string m_DefaultActivityName;
    public ActivityMenuWidgetData[] m_ActivityMenuWidgetsData = [];

    public string pDefaultActivityName => m_DefaultActivityName;
    public ActivityMenuWidgetData[] pActivityMenuWidgetsData => m_ActivityMenuWidgetsData;
}
