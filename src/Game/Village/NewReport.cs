namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Tells grown-ups who come to their gate once that the child has done lessons that they haven't heard of yet.</summary>
public class NewReport : Component
{
    public CallList _Came;

    public void Tell()
    {
        if (UserProductMap.pProductMapData?.SubGroup is not { } lands)
            return;
        var lessons = lands.Sum(land => land.GetNumSubProductCompleted());
        // Each school year counts its own.
        var told = $"ReportTold{UserInfo.pInstance?.UserID}{ProductSettingsZVQ.pGrade}";
        if (lessons == StoredSettings.GetInt(told))
            return;
        StoredSettings.Set(told, lessons);
        _Came.Run();
    }
}
