namespace DEZidaz;

/// <summary>Up to four keys that do the same.</summary>
[SceneRecord]
public class KeyConfig
{
    public KeyCode _Key;
    public string _KeyName = "";
    public KeyCode _AltKey;
    public string _AltKeyName = "";
    public Values _Values = new();
}
