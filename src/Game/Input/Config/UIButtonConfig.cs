namespace DEZidaz;

/// <summary>Buttons of a screen, given itself or by name.</summary>
[SceneRecord]
public class UIButtonConfig
{
    public UIButtons? _Interface;
    public string _InterfaceName = "";
    public string[] _ButtonName = [];
    public Values _Values = new();
}
