/*
 * Lists the graphics choices, whose member names also serve as keys in the stored settings, so
 * renaming one loses saved choices.
 */
namespace DEZidaz;

public enum GraphicSettingType
{
    Texture,
    Shadow,
    Effects,
}
