namespace DEZidaz;

/// <summary>Input source: up to four keys with the same effect.</summary>
[SceneRecord]
public class KeyConfig
{
    public KeyCode _Key;
    public string _KeyName = "";
    public KeyCode _AltKey;
    public string _AltKeyName = "";
    public Values _Values = new();
}
