namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>List with a row for each achievement, named by its id. Trophies are loaded when their rows come into view.</summary>
public class UIAchievementMenu : UIMenu
{
    public virtual void ScrollTo(int taskGroupID) => StartRoutine(ScrollToRow(taskGroupID));

    protected override void LoadWidget(UIWidget widget) => ((TaskPreviewWidget)widget).LoadWidgetData();

    private IEnumerator ScrollToRow(int taskGroupID)
    {
        yield return null;
        if (FindWidget(taskGroupID.ToString(CultureInfo.InvariantCulture)) is { } row)
            ScrollItemToCenter(row);
        else
            ZVDebug.LogError($"Widget not found for achievement Group ID : {taskGroupID}");
    }
}
