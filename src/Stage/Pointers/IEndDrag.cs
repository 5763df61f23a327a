namespace Zidaz;

/// <summary>Hears the end of a drag that began here.</summary>
public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}
