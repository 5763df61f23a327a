namespace Zidaz;

using System.Runtime.InteropServices;
using SkiaSharp;

/// <summary>
/// Texture: an image in memory with rows from the bottom up. It also works without OpenGL; it is uploaded to the GPU
/// when it is drawn for the first time after <see cref="Apply"/>.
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

    /// <summary>Stored, but has no effect.</summary>
    public string Format { get; set; } = "RGBA32";

    /// <summary>Wrap mode: repeats the image beyond its edges if true, otherwise repeats the edge pixels (clamp).</summary>
    public bool Repeats
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>Pixel buffer for reading and writing. Call <see cref="Apply"/> after writing.</summary>
    public Span<Color32> Pixels => Rows;

    // Created on demand, because images that are only displayed and render textures don't need a pixel buffer.
    private Color32[] Rows => mPixels ??= ReadImage();

    /// <summary>Returns a copy of the pixels. Unlike <see cref="Pixels"/>, this lets the image stay compressed in memory.</summary>
    public Color32[] CopyPixels() => mPixels?.ToArray() ?? ReadImage();

    /// <summary>Copies the pixels into a buffer for upload, enlarging it if necessary, and premultiplies them by their alpha.</summary>
    internal virtual void CopyTo(ref Color32[] buffer)
    {
        var pixels = Reserve(ref buffer);
        if (mPixels == null)
        {
            ReadImage(pixels, isPremultiplied: true);
            return;
        }
        mPixels.CopyTo(pixels);
        foreach (ref var p in pixels)
            if (p.A < 255)
                p = new Color32((byte)(p.R * p.A / 255), (byte)(p.G * p.A / 255), (byte)(p.B * p.A / 255), p.A);
    }

    /// <summary>Version number. Rises with each call of <see cref="Apply"/>.</summary>
    internal int Version { get; private set; }

    /// <summary>Cached appearances on canvases.</summary>
    internal ImageCache CanvasCache { get; } = new();

    /// <summary>Copy on the GPU. Managed by the window.</summary>
    internal IDisposable? GpuCopy { get; set; }

    /// <summary>Image for drawing with Skia. Only replaced after changes.</summary>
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
    /// Decodes a PNG or JPEG file. Logs an error and returns null for anything else. The image stays compressed in
    /// memory until it is drawn.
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
        Log.Error($"{name} isn't a picture.");
        return null;
    }

    public byte[] EncodePng()
    {
        using var data = Image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Returns a pixel. Outside the image it is clamped to the edge, or repeated if <see cref="Repeats"/> is set.</summary>
    public Color GetPixel(int x, int y) => Rows[Index(x, y)];

    public void SetPixel(int x, int y, Color color) => Rows[Index(x, y)] = color;

    /// <summary>Samples the texture with bilinear filtering. (x / width, y / height) is exactly pixel (x, y).</summary>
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

    /// <summary>Changes the size and clears the image.</summary>
    public void Resize(int width, int height)
    {
        Width = width;
        Height = height;
        mPixels = new Color32[width * height];
        Apply();
    }

    /// <summary>Makes changes to the pixels visible.</summary>
    public void Apply()
    {
        // Without a pixel buffer nothing has been written, and the decoded image is the only copy.
        if (mPixels == null)
            return;
        Version++;
        Stage.TreeChanged();
    }

    /// <summary>Called when the image has been replaced from another source.</summary>
    private protected void Changed(int width, int height)
    {
        Width = width;
        Height = height;
        Version++;
        FramePainter.Invalidate();
    }

    /// <summary>Copies all pixels of an image, in rows from the bottom up.</summary>
    internal static unsafe void Read(SKImage image, Span<Color32> pixels, bool isPremultiplied = false)
    {
        var width = image.Width;
        var info = InfoOf(width, image.Height);
        if (isPremultiplied)
            info.AlphaType = SKAlphaType.Premul;
        fixed (Color32* data = pixels)
            if (!isPremultiplied || !Decode(image, info, (nint)data))
                image.ReadPixels(info, (nint)data, info.RowBytes, 0, 0);
        var row = new Color32[width];
        for (int low = 0, high = pixels.Length - width; low < high; low += width, high -= width)
        {
            pixels.Slice(low, width).CopyTo(row);
            pixels.Slice(high, width).CopyTo(pixels[low..]);
            row.CopyTo(pixels[high..]);
        }
    }

    // Decodes a compressed image without the temporary bitmap that Skia would otherwise allocate and keep.
    private static bool Decode(SKImage image, SKImageInfo info, nint pixels)
    {
        using var file = image.EncodedData;
        using var codec = file == null ? null : SKCodec.Create(file);
        return codec is { EncodedOrigin: SKEncodedOrigin.TopLeft }
            && codec.GetPixels(info, pixels) == SKCodecResult.Success;
    }

    protected override void OnDestroy()
    {
        mImage?.Dispose();
        mImage = null;
        GpuCopy?.Dispose();
        GpuCopy = null;
        CanvasCache.Dispose();
    }

    private SKImage MakeImage()
    {
        using var bitmap = new SKBitmap(InfoOf(Width, Height));
        Flip(Rows, MemoryMarshal.Cast<byte, Color32>(bitmap.GetPixelSpan()), Width);
        // The image takes over the memory of the bitmap.
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    private Color32[] ReadImage()
    {
        var pixels = new Color32[Width * Height];
        ReadImage(pixels);
        return pixels;
    }

    private void ReadImage(Span<Color32> pixels, bool isPremultiplied = false)
    {
        if (mImage != null && mImageVersion == Version)
            Read(mImage, pixels, isPremultiplied);
        else
            pixels.Clear();
    }

    /// <summary>Returns the part of a buffer that the texture needs, after enlarging it if necessary.</summary>
    private protected Span<Color32> Reserve(ref Color32[] buffer)
    {
        if (buffer.Length < Width * Height)
            buffer = new Color32[Width * Height];
        return buffer.AsSpan(0, Width * Height);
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
