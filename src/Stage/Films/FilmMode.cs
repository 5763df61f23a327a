namespace Zidaz;

/// <summary>Where a film is seen.</summary>
public enum FilmMode
{
    /// <summary>Behind all that its camera sees, instead of the sky.</summary>
    Behind,

    /// <summary>Before all that its camera sees; canvases lie over it.</summary>
    Before,

    /// <summary>Wherever <see cref="FilmPlayer.Picture"/> is shown.</summary>
    Texture,
}
