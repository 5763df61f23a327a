namespace DEZidaz.EndOfContent;

/// <summary>What a dialog at the end shows and says.</summary>
[SceneRecord]
public class DBInfo
{
    /// <summary>Names of widgets that are hidden otherwise.</summary>
    public string[] _ActivateObjects = [];
    public AudioSequencer? _AudioClip;
}
