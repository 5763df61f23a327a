namespace DEZidaz;

/// <summary>Where the configuration file of one environment lies, and how long to wait for its servers.</summary>
[SceneRecord]
public class EnvironmentDetails
{
    public Environment _Environment;

    /// <summary>A folder, with "/" at the end.</summary>
    public string _MainXMLPath;
    public string _EditorMainXMLPath;

    /// <summary>Never logged or shown.</summary>
    public string _MainXMLEncryptionKey;
    public int _DownloadTimeOutInSecs = 30;
    public int _PostTimeOutInSecs = 30;
    public string _OrvaloProductId;
}
