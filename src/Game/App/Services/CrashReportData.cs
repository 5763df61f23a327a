namespace DEZidaz;

/// <summary>Who an edition is for the service that collects crashes.</summary>
[SceneRecord]
public class CrashReportData
{
    public Grade _Grade;
    public string _AndroidSandbox = "", _AndroidLive = "", _IOSSandbox = "", _IOSLive = "";
}
