namespace DEZidaz;

/// <summary>Who an edition is for the service that collects crashes.</summary>
[SceneRecord]
public class CrashReportData
{
    public Grade _Grade;
    public string _AndroidSandbox = "";
    public string _AndroidLive = "";
    public string _IOSSandbox = "";
    public string _IOSLive = "";
}
