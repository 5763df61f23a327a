namespace Zidaz.Tests;

using System.Runtime.CompilerServices;
using Svg.Skia;

/// <summary>Parts for screens that tests build in code, and pictures of them in artifacts/shots.</summary>
internal static class Shots
{
    private static readonly string Root = Path.GetFullPath(Path.Combine(Here(), "../.."));
    private static readonly Dictionary<string, Vector4> Borders = File.ReadLines(Path.Combine(Root, "content/pictures/ui/borders.tsv")).Skip(1)
        .Select(row => row.Split('\t')).ToDictionary(row => Path.GetFileNameWithoutExtension(row[0]),
            row => new Vector4(float.Parse(row[1]), float.Parse(row[2]), float.Parse(row[3]), float.Parse(row[4])));

    private static readonly Dictionary<string, Sprite> Parts = [];

    /// <summary>Saves the screen as it is now.</summary>
    public static Texture Save(string name)
    {
        var picture = Screen.Capture();
        Save(name, picture.EncodePng());
        return picture;
    }

    public static void Save(string name, byte[] png)
    {
        var folder = Path.Combine(Root, "artifacts/shots");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), png);
    }

    /// <summary>A part or icon of the UI.</summary>
    public static Sprite Part(string name)
    {
        if (Parts.TryGetValue(name, out var known)) return known;
        var picture = new SKSvg().Load(Path.Combine(Root, "content/pictures/ui", name + ".svg"))!;
        return Parts[name] = new Sprite
        {
            Name = name,
            Vector = picture,
            Part = new Rect(0, 0, picture.CullRect.Width, picture.CullRect.Height),
            Border = Borders.GetValueOrDefault(name),
        };
    }

    public static Texture Photo(string path) => Texture.Decode(path, File.ReadAllBytes(Path.Combine(Root, "content/pictures", path)))!;

    public static Canvas Canvas(string name = "Canvas", CanvasMode mode = CanvasMode.Overlay)
    {
        var canvas = new SceneObject(name, rect: true).Add<Canvas>();
        canvas.Mode = mode;
        return canvas;
    }

    /// <summary>A graphic in a rectangle counted from the parent's upper left corner.</summary>
    public static T Put<T>(SceneObject parent, float x, float y, float width, float height, string name = "") where T : Component
    {
        var o = new SceneObject(name.Length > 0 ? name : typeof(T).Name, parent, rect: true);
        var rect = o.Rect!;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        rect.SizeDelta = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(x + width / 2, -y - height / 2);
        return o.Add<T>();
    }

    public static Image Put(SceneObject parent, string part, float x, float y, float width, float height)
    {
        var image = Put<Image>(parent, x, y, width, height, part);
        image.Sprite = Part(part);
        if (image.Sprite.Border != default) image.Kind = ImageKind.Sliced;
        return image;
    }

    public static Text Write(SceneObject parent, string text, float x, float y, float width, float height, int size = 28, TextAlignment alignment = TextAlignment.MiddleCenter)
    {
        var label = Put<Text>(parent, x, y, width, height);
        (label.Content, label.Size, label.Alignment, label.Color) = (text, size, alignment, Ink);
        return label;
    }

    public static readonly Color Ink = new(.196f, .184f, .361f);

    private static string Here([CallerFilePath] string file = "") => file;
}
