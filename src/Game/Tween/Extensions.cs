/*
 * Writes tweened values to their targets, one small method for each kind of target and property.
 * Tween turns these methods into delegates bound to a Transform, RectTransform, Renderer, Graphic
 * or text, and hands them to a tweener as its way to write. The type the delegate takes, Vector2
 * or Vector3, picks the overload. Colors travel as Vector4 and become a Color again only here.
 */
namespace DEZidaz.Tween;

/// <summary>
/// Extension methods with which tweens write to their targets. The Vector2 overloads keep Z; the position of a RectTransform is the
/// anchored one.
/// </summary>
public static class Extensions
{
    public static void SetPosition(this Transform transform, Vector3 position) => transform.Position = position;

    /// <summary>
    /// Z is read anew at each write, so a change to it during the tween survives: (1, 2) on an
    /// object at Z 5 gives (1, 2, 5).
    /// </summary>
    public static void SetPosition(this Transform transform, Vector2 position) =>
        transform.Position = new Vector3(position, transform.Position.Z);

    public static void SetPosition(this RectTransform transform, Vector3 position) =>
        transform.AnchoredPosition3D = position;

    public static void SetPosition(this RectTransform rectTransform, Vector2 position) =>
        rectTransform.AnchoredPosition = position;

    public static void SetLocalPosition(this Transform transform, Vector3 position) =>
        transform.LocalPosition = position;

    public static void SetLocalPosition(this Transform transform, Vector2 position) =>
        transform.LocalPosition = new Vector3(position, transform.LocalPosition.Z);

    public static void SetLocalScale(this Transform transform, Vector3 scale) => transform.LocalScale = scale;

    public static void SetLocalScale(this Transform transform, Vector2 scale) =>
        transform.LocalScale = new Vector3(scale, transform.LocalScale.Z);

    public static void SetRotation(this Transform transform, Vector3 angle) => transform.Euler = angle;

    public static void SetLocalRotation(this Transform transform, Vector3 angle) => transform.LocalEuler = angle;

    /// <summary>Sets the color of a renderer's main material. Works for 3D text, too, which is a renderer.</summary>
    public static void SetColor(this Renderer renderer, Vector4 color)
    {
        // Without a material the color is dropped silently.
        if (renderer.Material.OrNull() is { } material)
            material.Color = ToColor(color);
    }

    public static void SetColor(this Graphic uiGraphic, Vector4 color) => uiGraphic.Color = ToColor(color);

    public static void SetAlpha(this Renderer renderer, float val)
    {
        // Unlike SetColor, this goes through all materials of the renderer, and each keeps its own
        // red, green and blue.
        foreach (var material in renderer.Materials)
            material.Color = material.Color.WithAlpha(val);
    }

    public static void SetText(this Text uiText, string text) => uiText.Content = text;

    public static void SetText(this TextMesh textMesh, string text) => textMesh.Content = text;

    /// <summary>
    /// The order X, Y, Z, W must match the R, G, B, A order in which Tween packs its colors.
    /// </summary>
    private static Color ToColor(Vector4 value) => new(value.X, value.Y, value.Z, value.W);
}
