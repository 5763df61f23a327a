namespace DEZidaz;

/// <summary>Settings of a server environment: location of its configuration file, and timeouts.</summary>
[SceneRecord]
public class EnvironmentDetails
{
    public Environment _Environment;

    /// <summary>Folder with a trailing slash.</summary>
    public string _MainXMLPath;
    public string _EditorMainXMLPath;

    /// <summary>Encryption key. Never logged or displayed.</summary>
    public string _MainXMLEncryptionKey;
    public int _DownloadTimeOutInSecs = 30;
    public int _PostTimeOutInSecs = 30;
    public string _OrvaloProductId;
}
