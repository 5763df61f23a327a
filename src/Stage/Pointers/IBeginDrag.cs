namespace Zidaz;

/// <summary>Event handler for the start of a drag: a pressed pointer has moved beyond the drag threshold.</summary>
public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}
