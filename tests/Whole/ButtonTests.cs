namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Checks the contrast of text and icons on the buttons of all scenes and templates.</summary>
public class ButtonTests
{
    /// <summary>Minimum contrast ratio for large text and icons according to WCAG.</summary>
    private const float Least = 3;

    private readonly Dictionary<(Sprite, Color, Color), Color[]> mKnown = [];

    [Test]
    public void SignsStandOut()
    {
        Stage.Reset();
        var archives = Directory
            .GetFiles(ContentFolder.Path, "*" + ArchiveFile.Extension, SearchOption.AllDirectories)
            .Select(path => new ArchiveFile(path))
            .ToArray();
        Library.Use(archives);
        var weak =
            from file in archives.SelectMany(archive => archive.Files)
            from root in Read(file)
            from face in root.GetAllBelow<Image>(inactive: true)
            where face.Sprite is { } sprite && sprite.Name.StartsWith("button-", StringComparison.Ordinal)
            from state in StatesOf(face.Owner.GetAbove<UIWidget>())
            where state?._ColorEffect.Find(face)?._Color.A != 0
            from sign in FindSigns(face.Owner)
            let contrast = Measure(sign, face, state)
            where contrast < Least
            select $"{file.Path}: {sign.Name} of {face.Owner.Parent?.Name}, {contrast:0.0} to 1";
        Assert.That(weak.Distinct(), Is.Empty);
    }

    private static IEnumerable<SceneObject> Read(AssetFile file) =>
        file.Root switch
        {
            "scene" => SceneReader.ReadScene(file),
            "template" => [((Template)file.Load(typeof(Template))!).Root],
            _ => [],
        };

    /// <summary>Returns the visual states of a button: normal, pressed, disabled and checked.</summary>
    private static IEnumerable<UIEffects?> StatesOf(UIWidget? button) =>
        [null, button?._PressEffects, button?._DisabledEffects, (button as UIToggleButton)?._CheckedEffects];

    /// <summary>Returns the text and images in the face of a button, and those on top of it.</summary>
    private static IEnumerable<Graphic> FindSigns(SceneObject face) =>
        face
            .Children.Concat(face.Parent?.Children.Skip(face.SiblingIndex + 1).Where(o => Covers(face.Rect!, o)) ?? [])
            .SelectMany(o => o.GetAll<Graphic>())
            .Where(graphic => graphic is Text or Image { Sprite: not null });

    private static bool Covers(RectTransform face, SceneObject other)
    {
        var place = other.Transform.LocalPosition - face.LocalPosition;
        return face.Rect.Contains(new Vector2(place.X, place.Y));
    }

    /// <summary>
    /// Returns the contrast ratio between a sign and the face below it. Uses the darkest and lightest colors of the sign except for 5 %
    /// of outliers, as an outline of its own can make it stand out.
    /// </summary>
    private float Measure(Graphic sign, Image face, UIEffects? state)
    {
        var faces = ColorsOf(face, state, Color.White);
        var under = faces[faces.Length / 2];
        var colors = ColorsOf(sign, state, under);
        var part = colors.Length / 20;
        var light = Math.Max(LightOf(under), LightOf(colors[^(part + 1)]));
        return (light + .05f) / (Math.Min(LightOf(under), LightOf(colors[part])) + .05f);
    }

    /// <summary>Returns the colors of a graphic's pixels on the given background, sorted from dark to light.</summary>
    private Color[] ColorsOf(Graphic graphic, UIEffects? state, Color under)
    {
        var tint = state?._ColorEffect.Find(graphic)?._Color ?? graphic.Color;
        if (graphic is not Image image)
            return [Color.Lerp(under, tint, tint.A)];
        var sprite = state?._SpriteEffect.Find(graphic)?._Sprite ?? image.Sprite!;
        if (!mKnown.TryGetValue((sprite, tint, under), out var colors))
        {
            var picture = sprite.Texture == null ? sprite.Images.Get(1, exact: true, out _) : sprite.Texture.Image;
            var pixels = new Color32[picture.Width * picture.Height];
            Texture.Read(picture, pixels);
            colors =
            [
                .. pixels
                    .Where(pixel => pixel.A > 230)
                    .Select(pixel => Color.Lerp(under, pixel * tint, tint.A))
                    .OrderBy(LightOf),
            ];
            mKnown[(sprite, tint, under)] = colors;
        }
        return colors;
    }

    private static float LightOf(Color color) =>
        .2126f * Linear(color.R) + .7152f * Linear(color.G) + .0722f * Linear(color.B);

    private static float Linear(float part) =>
        part <= .04045f ? part / 12.92f : MathF.Pow((part + .055f) / 1.055f, 2.4f);
}
