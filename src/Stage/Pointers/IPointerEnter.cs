namespace Zidaz;

/// <summary>Event handler for a pointer moving onto the object or its children (hover).</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}
