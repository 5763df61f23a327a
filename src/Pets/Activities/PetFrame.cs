namespace DEZidaz.Pet;

/// <summary>
/// Camera framing: finds the position from which a pet of any age fills a given share of the picture.
/// </summary>
internal static class PetFrame
{
    /// <summary>
    /// Maximum camera distance on the meadow, in meters. Grown pets therefore fill more of the picture.
    /// </summary>
    private const float Farthest = 3;

    /// <summary>Height of the pet in meters, whatever its pose: twice that of its touch center.</summary>
    public static float HeightOf(RaisedPet pet) =>
        (pet.pCurAgeData?._ClickCenter.Y ?? .3f) * 2 * pet.transform.LocalScale.Y;

    /// <summary>
    /// Camera distance in meters at which an object of this height fills the given share of the picture's height.
    /// </summary>
    public static float FindDistance(Camera camera, float height, float share) =>
        height / (2 * HalfHeight(camera) * share);

    /// <summary>
    /// Camera position on the meadow from which the pet fills a share of the picture's height, with its feet at the
    /// given viewport point.
    /// </summary>
    public static Vector3 FindPlace(Camera camera, RaisedPet pet, float share, Vector2 at) =>
        FindPlace(camera, pet.transform.Position, Math.Min(FindDistance(camera, HeightOf(pet), share), Farthest), at);

    /// <summary>
    /// Camera position from which a world point appears at the given viewport point (0 to 1 from the lower left).
    /// </summary>
    public static Vector3 FindPlace(Camera camera, Vector3 point, float distance, Vector2 at)
    {
        var view = camera.Transform;
        var across = (at - new Vector2(.5f)) * new Vector2(camera.Aspect, 1) * 2 * HalfHeight(camera) * distance;
        return point - view.Forward * distance - view.Right * across.X - view.Up * across.Y;
    }

    private static float HalfHeight(Camera camera) => MathF.Tan(camera.FieldOfView / 2 * Maths.DegreesToRadians);
}
