namespace ZVQMiniGames.EduNinja;

/// <summary>Implemented by everything that a swipe can cut.</summary>
public interface ISliceable
{
    /// <param name="planes">Planes of the cuts; none for a tap.</param>
    void Split(params Plane[] planes);

    /// <summary>Sets the halves in motion.</summary>
    void PostSplit(SceneObject[] pieces);
}
