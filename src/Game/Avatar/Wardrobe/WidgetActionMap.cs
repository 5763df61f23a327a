namespace DEZidaz.Avatar;

[SceneRecord]
public class WidgetActionMap
{
    public string _Name;
    public PartCategoriesMap.Actions _Actions;
}
