namespace Zidaz;

/// <summary>Where a film is displayed.</summary>
public enum FilmMode
{
    /// <summary>As the camera's background, instead of the sky.</summary>
    Behind,

    /// <summary>In front of everything that the camera sees, but behind the canvases.</summary>
    Before,

    /// <summary>Wherever <see cref="FilmPlayer.Picture"/> is shown.</summary>
    Texture,
}
