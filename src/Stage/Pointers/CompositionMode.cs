namespace Zidaz;

/// <summary>When input method composition (IME) is active: in text fields, always or never.</summary>
public enum CompositionMode
{
    Auto,
    On,
    Off,
}
