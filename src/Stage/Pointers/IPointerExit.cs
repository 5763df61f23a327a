namespace Zidaz;

/// <summary>Hears that a pointer left the object.</summary>
public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}
