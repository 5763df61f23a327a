namespace DEZidaz;

/// <summary>A game in a list, with a mark for whether it was won.</summary>
public class UIMiniGameInfoWidget : UIButton
{
    public UIToggleButton _CheckBox;
}
