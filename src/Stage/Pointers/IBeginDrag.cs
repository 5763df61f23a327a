namespace Zidaz;

/// <summary>Hears that a pressed pointer has moved beyond the threshold.</summary>
public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}
