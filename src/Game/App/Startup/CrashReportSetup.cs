namespace DEZidaz;

/// <summary>Starts crash reporting for the current grade, if there is a service for it.</summary>
public class CrashReportSetup : Component
{
    public SceneObject? _CrashReportPrefab;
    public List<CrashReportData> _CrashReportData;

    private Grade mGrade;

    protected override void Start()
    {
        mGrade = ProductSettingsZVQ.pGrade;
        if (_CrashReportPrefab == null || _CrashReportData.Find(entry => entry._Grade == mGrade) is not { } identity)
            return;
        _CrashReportPrefab
            .Copy()
            .Send("SetAppIDs", new KeyValuePair<string, string>(identity._AndroidLive, identity._IOSLive));
    }
}
