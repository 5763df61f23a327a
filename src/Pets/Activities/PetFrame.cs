namespace DEZidaz.Pet;

/// <summary>How a camera shows a pet as large as it deserves, whatever its age.</summary>
internal static class PetFrame
{
    /// <summary>Metres on the meadow, where there is room for games. Grown pets fill more.</summary>
    private const float Farthest = 3;

    /// <summary>Metres, however it sits or lies: it is touched in its middle.</summary>
    public static float HeightOf(RaisedPet pet) =>
        (pet.pCurAgeData?._ClickCenter.Y ?? .3f) * 2 * pet.transform.LocalScale.Y;

    /// <summary>Metres at which something fills this share of the picture's height.</summary>
    public static float FindDistance(Camera camera, float height, float share) =>
        height / (2 * HalfHeight(camera) * share);

    /// <summary>Where the meadow's camera has to be, so that the pet fills a share of the picture's height and its feet appear there.</summary>
    public static Vector3 FindPlace(Camera camera, RaisedPet pet, float share, Vector2 at) =>
        FindPlace(camera, pet.transform.Position, Math.Min(FindDistance(camera, HeightOf(pet), share), Farthest), at);

    /// <summary>Where the camera has to be, so that a point appears there in the picture, counted in shares from the lower left.</summary>
    public static Vector3 FindPlace(Camera camera, Vector3 point, float distance, Vector2 at)
    {
        var view = camera.Transform;
        var across = (at - new Vector2(.5f)) * new Vector2(camera.Aspect, 1) * 2 * HalfHeight(camera) * distance;
        return point - view.Forward * distance - view.Right * across.X - view.Up * across.Y;
    }

    private static float HalfHeight(Camera camera) => MathF.Tan(camera.FieldOfView / 2 * Maths.DegreesToRadians);
}
