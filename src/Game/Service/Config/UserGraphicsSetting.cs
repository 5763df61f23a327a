namespace DEZidaz;

/// <summary>Graphics setting as chosen by the player.</summary>
public class UserGraphicsSetting(GraphicSettingType type, string value)
{
    public GraphicSettingType _Type = type;
    public string _Value = value;
}
