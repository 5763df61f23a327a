namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Notifies parents, when they come to their gate, of lessons that the child has completed since the last time.</summary>
public class NewReport : Component
{
    public CallList _Came;

    public void Tell()
    {
        if (UserProductMap.pProductMapData?.SubGroup is not { } lands)
            return;
        var lessons = lands.Sum(land => land.GetNumSubProductCompleted());
        // Lessons are counted separately for each school year.
        var told = $"ReportTold{UserInfo.pInstance?.UserID}{ProductSettingsZVQ.pGrade}";
        if (lessons == StoredSettings.GetInt(told))
            return;
        StoredSettings.Set(told, lessons);
        _Came.Run();
    }
}
