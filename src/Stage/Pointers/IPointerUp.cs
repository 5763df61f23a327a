namespace Zidaz;

/// <summary>Hears the release of what was pressed here, wherever the pointer is now.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}
