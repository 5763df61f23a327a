namespace Zidaz;

/// <summary>Event handler for the release of a pointer that was pressed on the object, wherever it is released.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}
