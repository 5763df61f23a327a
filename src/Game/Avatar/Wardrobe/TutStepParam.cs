namespace DEZidaz.Avatar;

/// <summary>What the changing room shows in one step of the first visit.</summary>
[SceneRecord]
public class TutStepParam
{
    /// <summary>Chosen, and what the camera goes to.</summary>
    public string _PartType;

    /// <summary>Below the screen's object; from this step on. Empty for the one that is there.</summary>
    public string _UIItemsMenuName;
    public string _UIColorPickerName;
    public bool _DisplayItemsMenu;
    public bool _DisplayColorPicker;
    public bool _CameraZoomIn;
}
