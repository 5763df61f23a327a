namespace Zidaz;

/// <summary>Mouse button of a pointer event.</summary>
public enum PointerButton
{
    Primary,
    Secondary,
    Middle,
}
