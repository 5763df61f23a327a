namespace Zidaz;

/// <summary>Hears a press.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
