/*
 * Applies the listed changes to the widgets of a panel, skipping names that it doesn't find, and
 * then the change of the panel itself; without a panel, nothing happens.
 */
namespace DEZidaz.Avatar;

/// <summary>Shows, hides, enables or disables a panel and widgets in it.</summary>
[SceneRecord]
public class UIActionConfig
{
    public UI? _Interface;
    public List<WidgetActionMap> _WidgetActionMapList;
    public PartCategoriesMap.Actions _Actions;

    public void Apply()
    {
        if (_Interface == null)
            return;
        foreach (var entry in _WidgetActionMapList)
            if (_Interface.FindWidget(entry._Name) is { } widget)
                PartCategoriesMap.Apply(entry._Actions, widget);
        PartCategoriesMap.Apply(_Actions, _Interface);
    }
}
