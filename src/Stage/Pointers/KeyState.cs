namespace Zidaz;

internal enum KeyState
{
    Held,
    Pressed,
    Released,
}
