namespace DEZidaz.EndOfContent;

/// <summary>Content of a dialog at the end of the lessons.</summary>
[SceneRecord]
public class DBInfo
{
    /// <summary>Names of widgets that are only shown in this dialog.</summary>
    public string[] _ActivateObjects = [];
    public AudioSequencer? _AudioClip;
}
