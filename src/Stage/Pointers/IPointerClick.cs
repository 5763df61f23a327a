namespace Zidaz;

/// <summary>Hears a release over the object that was pressed.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}
