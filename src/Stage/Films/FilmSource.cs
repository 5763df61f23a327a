namespace Zidaz;

/// <summary>Where a <see cref="FilmPlayer"/> gets its film from: an asset or an address.</summary>
public enum FilmSource
{
    Film,
    Address,
}
