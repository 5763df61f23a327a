namespace Zidaz;

/// <summary>Event handler for clicks and taps: the pointer was pressed and released over the same object.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}
