namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>The rows, one for each title, named by its id. Each loads its trophy as it comes into view.</summary>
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
