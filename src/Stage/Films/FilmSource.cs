namespace Zidaz;

public enum FilmSource
{
    Film,
    Address,
}
