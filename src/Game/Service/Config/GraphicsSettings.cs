/*
 * Groups the graphics properties of a device class, one for each GraphicSettingType.
 */
namespace DEZidaz;

public class GraphicsSettings
{
    public GraphicsProperty? Texture;
    public GraphicsProperty? Shadow;
    public GraphicsProperty? Effects;
}
