namespace Zidaz;

/// <summary>Event handler for a pointer leaving the object.</summary>
public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}
