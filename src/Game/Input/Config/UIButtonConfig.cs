namespace DEZidaz;

/// <summary>Input source: on-screen buttons. Their screen is either referenced directly or found by name.</summary>
[SceneRecord]
public class UIButtonConfig
{
    public UIButtons? _Interface;
    public string _InterfaceName = "";
    public string[] _ButtonName = [];
    public Values _Values = new();
}
