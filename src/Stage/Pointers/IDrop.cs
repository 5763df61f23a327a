namespace Zidaz;

/// <summary>Hears that something was dropped here.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent e);
}
