namespace Zidaz;

/// <summary>When characters can be composed of several keys: in text fields, always, or never.</summary>
public enum CompositionMode
{
    Auto,
    On,
    Off,
}
