namespace Zidaz;

/// <summary>Event handler for the end of a drag that started on the object.</summary>
public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}
