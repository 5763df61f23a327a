namespace Zidaz;

/// <summary>Event handler for a pointer being pressed on the object.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
