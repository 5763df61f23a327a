namespace Zidaz;

/// <summary>Format to which a web reply is decoded.</summary>
public enum WebContent
{
    Bytes,
    Picture,
    Sound,
}
