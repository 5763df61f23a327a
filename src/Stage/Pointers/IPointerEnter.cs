namespace Zidaz;

/// <summary>Hears that a pointer came over the object or something below it.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}
