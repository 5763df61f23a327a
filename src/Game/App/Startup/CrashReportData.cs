namespace DEZidaz;

/// <summary>Ids for the crash reporting service in one grade.</summary>
[SceneRecord]
public class CrashReportData
{
    public Grade _Grade;
    public string _AndroidSandbox = "";
    public string _AndroidLive = "";
    public string _IOSSandbox = "";
    public string _IOSLive = "";
}
