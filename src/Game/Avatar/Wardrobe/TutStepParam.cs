namespace DEZidaz.Avatar;

/// <summary>Step of the first visit to the wardrobe: what the screen shows and where the camera looks.</summary>
[SceneRecord]
public class TutStepParam
{
    /// <summary>Part type to select, and to which the camera zooms.</summary>
    public string _PartType;

    /// <summary>Name of the items menu below the screen's object to use from this step on; empty to keep the current one.</summary>
    public string _UIItemsMenuName;

    /// <summary>Name of the color picker to use from this step on; empty to keep the current one.</summary>
    public string _UIColorPickerName;
    public bool _DisplayItemsMenu;
    public bool _DisplayColorPicker;
    public bool _CameraZoomIn;
}
