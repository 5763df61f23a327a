namespace Zidaz;

public enum WebContent
{
    Bytes,
    Picture,
    Sound,
}
