namespace DEZidaz.Pet;

/// <summary>Where a pet can be stroked: the touch belongs to the pet, not to what lies behind it.</summary>
public class PettingPart : Component, IPointerDown, IPointerClick, IDrag
{
    public void OnPointerDown(PointerEvent e) { }

    public void OnPointerClick(PointerEvent e) { }

    public void OnDrag(PointerEvent e) { }
}
