namespace DEZidaz;

/// <summary>Symbolic name with its value.</summary>
[SceneRecord]
public class GameConfigKeys
{
    public string _Key = "";
    public string _Web = "";

    /// <summary>Value for mobile devices, unless it is empty.</summary>
    public string _Mobile = "";
}
