namespace DEZidaz.Avatar;

/// <summary>Action for a widget, which is found by its name.</summary>
[SceneRecord]
public class WidgetActionMap
{
    public string _Name;
    public PartCategoriesMap.Actions _Actions;
}
