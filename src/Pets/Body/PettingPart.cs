namespace DEZidaz.Pet;

/// <summary>Collider for petting. Consumes the touch, so that it doesn't reach the objects behind the pet.</summary>
public class PettingPart : Component, IPointerDown, IPointerClick, IDrag
{
    public void OnPointerDown(PointerEvent e) { }

    public void OnPointerClick(PointerEvent e) { }

    public void OnDrag(PointerEvent e) { }
}
