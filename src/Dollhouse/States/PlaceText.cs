namespace DEZidaz;

using System.Globalization;

/// <summary>Converts positions to text, which serves as a key for rooms and the objects in them.</summary>
public static class PlaceText
{
    // Rounds, so that a number just below zero isn't written as "-0.0".
    public static string Of(Vector3 place) =>
        string.Format(
            CultureInfo.InvariantCulture,
            "({0:F1}, {1:F1}, {2:F1})",
            Round(place.X),
            Round(place.Y),
            Round(place.Z)
        );

    private static float Round(float value) => MathF.Round(value, 1) is var rounded && rounded == 0 ? 0 : value;
}
