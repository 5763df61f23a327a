namespace DEZidaz;

/// <summary>Widget that a tutorial step waits for, with its screen.</summary>
[SceneRecord]
public class ClickableUiProperties
{
    public string _WaitForClickableUi = "";
    public string _WaitForClickableUiItem = "";
}
