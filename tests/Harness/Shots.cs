namespace Zidaz.Tests;

using Zidaz.Desktop;

/// <summary>Test helper that builds screens in code, and saves screenshots to artifacts/shots.</summary>
internal static class Shots
{
    /// <summary>Saves a screenshot.</summary>
    public static Texture Save(string name)
    {
        var picture = Screen.Capture();
        Save(name, picture.EncodePng());
        return picture;
    }

    public static void Save(string name, byte[] png)
    {
        var folder = Path.Combine(ContentFolder.FindProject()!, "artifacts/shots");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), png);
    }

    /// <summary>Opens an offscreen window with real OpenGL. The test is skipped on machines without OpenGL.</summary>
    public static DesktopWindow OpenWindow()
    {
        try
        {
            return new DesktopWindow(new WindowOptions { IsOffscreen = true, Size = (320, 180) });
        }
        catch (GraphicsException e)
        {
            Assert.Ignore(e.Message);
            throw;
        }
    }

    public static Canvas Canvas(string name = "Canvas", CanvasMode mode = CanvasMode.Overlay)
    {
        var canvas = new SceneObject(name, rect: true).Add<Canvas>();
        canvas.Mode = mode;
        return canvas;
    }

    /// <summary>Adds a graphic in a rectangle measured from the parent's upper left corner.</summary>
    public static T Put<T>(SceneObject parent, float x, float y, float width, float height, string name = "")
        where T : Component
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
        image.Sprite = Library.Load<Sprite>(part)!;
        if (image.Sprite.Border != default)
            image.Kind = ImageKind.Sliced;
        return image;
    }

    public static Text Write(
        SceneObject parent,
        string text,
        float x,
        float y,
        float width,
        float height,
        int size = 28,
        TextAlignment alignment = TextAlignment.MiddleCenter
    )
    {
        var label = Put<Text>(parent, x, y, width, height);
        label.Content = text;
        label.Size = size;
        label.Alignment = alignment;
        label.Color = Ink;
        return label;
    }

    public static readonly Color Ink = new(.196f, .184f, .361f);
}
