namespace Zidaz;

/// <summary>Hears each movement of a drag; whoever handles this one takes the drag.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}
