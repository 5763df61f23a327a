namespace Zidaz;

public enum PointerButton
{
    Primary,
    Secondary,
    Middle,
}
