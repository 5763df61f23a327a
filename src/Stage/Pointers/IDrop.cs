namespace Zidaz;

/// <summary>Event handler for something dropped on the object (drag and drop).</summary>
public interface IDrop
{
    void OnDrop(PointerEvent e);
}
