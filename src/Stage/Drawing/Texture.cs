namespace Zidaz;

using System.Runtime.InteropServices;
using SkiaSharp;

/// <summary>
/// An array of pixels, rows from the bottom up, that works without OpenGL, too; the GPU gets its copy when it is first drawn
/// after <see cref="Apply"/>.
/// </summary>
public class Texture : Asset
{
    private Color32[]? mPixels;
    private SKImage? mImage;
    private int mImageVersion = -1;

    public Texture(int width, int height, bool mipmaps = false)
    {
        Width = width;
        Height = height;
        HasMipmaps = mipmaps;
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public bool HasMipmaps { get; }

    /// <summary>Kept, without effect.</summary>
    public string Format { get; set; } = "RGBA32";

    /// <summary>Repeats beyond the edges instead of holding the last pixel.</summary>
    public bool Repeats
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>All pixels, to read and write; call <see cref="Apply"/> after writing.</summary>
    public Span<Color32> Pixels => Rows;

    // Pictures that are only shown, and textures of cameras, never need their own.
    private Color32[] Rows => mPixels ??= ReadImage();

    /// <summary>For those who only look, or keep their own: pictures that nobody writes to stay packed.</summary>
    public Color32[] CopyPixels() => mPixels?.ToArray() ?? ReadImage();

    /// <summary>Fills a buffer, made larger if need be, with pixels that have no alpha; false where there is nothing of the kind.</summary>
    internal virtual bool CopyTo(ref Color32[] pixels) => false;

    /// <summary>Counts the calls of <see cref="Apply"/>.</summary>
    internal int Version { get; private set; }

    /// <summary>What canvases keep of it.</summary>
    internal StillPictures Pictures { get; } = new();

    /// <summary>What the window keeps of it on the GPU.</summary>
    internal IDisposable? GpuCopy { get; set; }

    /// <summary>The picture as Skia draws it; the same object until something was applied.</summary>
    internal virtual SKImage Image
    {
        get
        {
            if (mImage != null && mImageVersion == Version)
                return mImage;
            mImage?.Dispose();
            mImageVersion = Version;
            return mImage = MakeImage();
        }
    }

    /// <summary>
    /// PNG or JPEG; null, with one log line, for anything else. It stays packed: whoever draws it unpacks it for as long as it
    /// is shown.
    /// </summary>
    public static Texture? Decode(string name, byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        if (SKImage.FromEncodedData(data) is { } image)
            return new Texture(image.Width, image.Height)
            {
                Name = name,
                mImage = image,
                mImageVersion = 0,
            };
        Log.Error($"{name} is no picture.");
        return null;
    }

    public byte[] EncodePng()
    {
        using var data = Image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Beyond the edges it holds the last pixel, or repeats.</summary>
    public Color GetPixel(int x, int y) => Rows[Index(x, y)];

    public void SetPixel(int x, int y, Color color) => Rows[Index(x, y)] = color;

    /// <summary>At (x / width, y / height) exactly pixel (x, y), smooth between them.</summary>
    public Color Sample(float u, float v)
    {
        var x = u * Width;
        var y = v * Height;
        var left = (int)MathF.Floor(x);
        var low = (int)MathF.Floor(y);
        var below = Color.Lerp(GetPixel(left, low), GetPixel(left + 1, low), x - left);
        var above = Color.Lerp(GetPixel(left, low + 1), GetPixel(left + 1, low + 1), x - left);
        return Color.Lerp(below, above, y - low);
    }

    /// <summary>Another size, empty.</summary>
    public void Resize(int width, int height)
    {
        Width = width;
        Height = height;
        mPixels = new Color32[width * height];
        Apply();
    }

    /// <summary>Shows what was written.</summary>
    public void Apply()
    {
        // Without pixels of its own nothing was, and the picture is the only place where they are.
        if (mPixels == null)
            return;
        Version++;
        Stage.TreeChanged();
    }

    /// <summary>Another picture has come from elsewhere.</summary>
    private protected void Changed(int width, int height)
    {
        Width = width;
        Height = height;
        Version++;
        Picture.Change();
    }

    /// <summary>All pixels of an image, from the bottom up.</summary>
    internal static unsafe void Read(SKImage image, Span<Color32> pixels)
    {
        var width = image.Width;
        var rows = new Color32[pixels.Length];
        fixed (Color32* data = rows)
            image.ReadPixels(InfoOf(width, image.Height), (nint)data, width * sizeof(Color32), 0, 0);
        Flip(rows, pixels, width);
    }

    protected override void OnDestroy()
    {
        mImage?.Dispose();
        mImage = null;
        GpuCopy?.Dispose();
        GpuCopy = null;
        Pictures.Dispose();
    }

    private SKImage MakeImage()
    {
        using var bitmap = new SKBitmap(InfoOf(Width, Height));
        Flip(Rows, MemoryMarshal.Cast<byte, Color32>(bitmap.GetPixelSpan()), Width);
        // It takes the memory of the bitmap over.
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    private Color32[] ReadImage()
    {
        var pixels = new Color32[Width * Height];
        if (mImage != null && mImageVersion == Version)
            Read(mImage, pixels);
        return pixels;
    }

    private static SKImageInfo InfoOf(int width, int height) =>
        new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    private protected static void Flip(ReadOnlySpan<Color32> from, Span<Color32> to, int width)
    {
        for (int low = 0, high = from.Length - width; high >= 0; low += width, high -= width)
            from.Slice(high, width).CopyTo(to[low..]);
    }

    private int Index(int x, int y) =>
        Repeats
            ? (y % Height + Height) % Height * Width + (x % Width + Width) % Width
            : Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1);
}
