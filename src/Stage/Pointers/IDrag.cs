namespace Zidaz;

/// <summary>Event handler for the movements of a drag. The nearest object with this interface is the one that is dragged.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}
