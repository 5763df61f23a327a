namespace DEZidaz;

public class UserGraphicsSetting(GraphicSettingType type, string value)
{
    public GraphicSettingType _Type = type;
    public string _Value = value;
}
