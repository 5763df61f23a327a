namespace ZVQMiniGames.EduNinja;

/// <summary>What a swipe can cut.</summary>
public interface ISliceable
{
    /// <param name="planes">Through which the cuts go; none for a tap.</param>
    void Split(params Plane[] planes);

    /// <summary>Gives the parts their own way.</summary>
    void PostSplit(SceneObject[] pieces);
}
