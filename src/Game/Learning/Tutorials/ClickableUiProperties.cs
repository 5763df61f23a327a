namespace DEZidaz;

/// <summary>A widget that a step waits for, and its screen.</summary>
[SceneRecord]
public class ClickableUiProperties
{
    public string _WaitForClickableUi = "";
    public string _WaitForClickableUiItem = "";
}
