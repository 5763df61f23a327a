namespace Zidaz;

/// <summary>Tints a graphic as it is touched, pressed or switched off. Switched off itself, it shows the normal look.</summary>
[Needs(typeof(RectTransform))]
public class Selectable : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    public bool Interactable { get; set; } = true;

    /// <summary>Its colour belongs to effects and code; the tint multiplies it.</summary>
    public Graphic? Target { get; set; }

    public Color Normal { get; set; } = Color.White;

    public Color Highlighted { get; set; } = Color.White;

    public Color Pressed { get; set; } = new(.86f, .86f, .86f);

    public Color Disabled { get; set; } = new(.78f, .78f, .78f, .6f);

    public virtual void OnPointerEnter(PointerEvent e) { }

    public virtual void OnPointerExit(PointerEvent e) { }

    public virtual void OnPointerDown(PointerEvent e) { }

    public virtual void OnPointerUp(PointerEvent e) { }
}
