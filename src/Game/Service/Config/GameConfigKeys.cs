namespace DEZidaz;

[SceneRecord]
public class GameConfigKeys
{
    public string _Key = "";
    public string _Web = "";

    /// <summary>Holds on tablets and phones, unless empty.</summary>
    public string _Mobile = "";
}
