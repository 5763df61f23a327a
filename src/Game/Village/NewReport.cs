namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Tells once when a child comes back from lessons that its grown-ups haven't heard of yet.</summary>
public class NewReport : Component
{
    public CallList _Came;

    /// <summary>The level's message.</summary>
    public void OnLevelReady()
    {
        if (UserProductMap.pProductMapData?.SubGroup is not { } lands) return;
        var (lessons, told) = (lands.Sum(land => land.GetNumSubProductCompleted()), "ReportTold" + UserInfo.pInstance?.UserID);
        if (lessons == StoredSettings.GetInt(told)) return;
        StoredSettings.Set(told, lessons);
        _Came.Run();
    }
}
