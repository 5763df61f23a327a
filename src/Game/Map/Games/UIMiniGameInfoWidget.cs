namespace DEZidaz;

/// <summary>Menu item for a game, with a mark if it is completed.</summary>
public class UIMiniGameInfoWidget : UIButton
{
    public UIToggleButton _CheckBox;
}
