namespace Zidaz;

/// <summary>State that a key can be queried for. Pressed and released are true for one tick.</summary>
internal enum KeyState
{
    Held,
    Pressed,
    Released,
}
