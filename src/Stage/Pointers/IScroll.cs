namespace Zidaz;

/// <summary>Event handler for the mouse wheel.</summary>
public interface IScroll
{
    void OnScroll(PointerEvent e);
}
