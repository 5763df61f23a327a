namespace Zidaz.Desktop;

using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using Texture = Zidaz.Texture;

/// <summary>Copy of a texture on the GPU, with premultiplied alpha so that soft edges have no fringes.</summary>
internal sealed unsafe class GpuTexture : GpuResource
{
    /// <summary>Upload buffer, shared by all textures. Allocating several megabytes for each one would delay frames.</summary>
    private static Color32[] mBuffer = [];

    private readonly uint mTexture;
    private int mVersion = -1;
    private bool mRepeats;

    private GpuTexture(Gpu gpu)
        : base(gpu) => mTexture = gpu.Gl.GenTexture();

    /// <summary>Returns the texture's id on the GPU, or that of a single white pixel for null.</summary>
    public static uint Of(Gpu gpu, Texture? texture)
    {
        if (texture == null)
            texture = White;
        if (texture is CameraTexture target)
            return RenderTarget.Of(gpu, target).Texture;
        if (texture.GpuCopy is not GpuTexture copy || copy.Gpu != gpu)
            texture.GpuCopy = copy = new GpuTexture(gpu);
        if (copy.mVersion != texture.Version || copy.mRepeats != texture.Repeats)
            copy.Upload(texture);
        return copy.mTexture;
    }

    private static readonly Texture White = MakeWhite();

    private static Texture MakeWhite()
    {
        var white = new Texture(1, 1);
        white.SetPixel(0, 0, Color.White);
        return white;
    }

    protected override void Delete() => Gpu.Gl.DeleteTexture(mTexture);

    private void Upload(Texture texture)
    {
        var gl = Gpu.Gl;
        texture.CopyTo(ref mBuffer);
        // Mipmaps are only generated on the first upload. For textures that change repeatedly, that would take too much time.
        var isFirst = mVersion < 0;
        mVersion = texture.Version;
        mRepeats = texture.Repeats;
        Gpu.Bind(0, mTexture);
        // Lets the driver allocate all mipmaps at once. It would otherwise start with the image alone, and copy it later.
        if (isFirst)
            gl.TexParameter(
                TextureTarget.Texture2D,
                TextureParameterName.TextureMaxLevel,
                BitOperations.Log2((uint)Math.Max(texture.Width, texture.Height))
            );
        Upload(0, texture.Width, texture.Height);
        if (isFirst && Gpu.IsSoftware)
            UploadMipmaps(texture.Width, texture.Height);
        else if (isFirst)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        var wrap = (int)(texture.Repeats ? GLEnum.Repeat : GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMinFilter,
            (int)(isFirst ? GLEnum.LinearMipmapLinear : GLEnum.Linear)
        );
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        // Prefers the larger mipmap, which keeps text and thin lines sharp.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, -.5f);
    }

    /// <summary>Uploads the content of the buffer.</summary>
    private void Upload(int level, int width, int height)
    {
        fixed (Color32* data = mBuffer)
            Gpu.Gl.TexImage2D(
                TextureTarget.Texture2D,
                level,
                InternalFormat.Rgba8,
                (uint)width,
                (uint)height,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                data
            );
    }

    // A software renderer generates mipmaps with a program that it first compiles for each kind of texture, which takes up to 0.1 s.
    private void UploadMipmaps(int width, int height)
    {
        for (var level = 1; width > 1 || height > 1; level++)
        {
            Halve(ref width, ref height);
            Upload(level, width, height);
        }
    }

    /// <summary>Scales the image in the buffer down to half its size, rounded down, with bilinear filtering.</summary>
    private static void Halve(ref int width, ref int height)
    {
        var (fullWidth, fullHeight) = (width, height);
        width = Math.Max(width / 2, 1);
        height = Math.Max(height / 2, 1);
        // Distances between the samples in the larger image, as fixed-point numbers with 16 bits after the point.
        var stepX = (uint)(fullWidth << 16) / (uint)width;
        var stepY = (uint)(fullHeight << 16) / (uint)height;
        var pixels = MemoryMarshal.Cast<Color32, uint>(mBuffer.AsSpan());
        for (var y = 0; y < height; y++)
        {
            var (row, weightY) = Sample(y, stepY);
            var low = pixels.Slice(row * fullWidth, fullWidth);
            var high = pixels.Slice(Math.Min(row + 1, fullHeight - 1) * fullWidth, fullWidth);
            for (var x = 0; x < width; x++)
            {
                var (left, weightX) = Sample(x, stepX);
                var right = Math.Min(left + 1, fullWidth - 1);
                // The result can be written in place, because it lies before all pixels that are still to be read.
                pixels[y * width + x] = Mix(
                    Mix(low[left], low[right], weightX),
                    Mix(high[left], high[right], weightX),
                    weightY
                );
            }
        }
    }

    /// <summary>Returns the first of the two pixels around a sample, and the weight of the second one, below 256.</summary>
    private static (int First, uint Weight) Sample(int index, uint step)
    {
        const uint Half = 1 << 15;
        var position = (uint)index * step + step / 2 - Half;
        return ((int)(position >> 16), position >> 8 & 255);
    }

    /// <summary>Mixes all channels of two pixels, two at a time.</summary>
    private static uint Mix(uint a, uint b, uint weight)
    {
        const uint Even = 0x00FF00FF;
        const uint Half = 0x00800080;
        var even = ((a & Even) * (256 - weight) + (b & Even) * weight + Half) >> 8 & Even;
        var odd = ((a >> 8 & Even) * (256 - weight) + (b >> 8 & Even) * weight + Half) & ~Even;
        return even | odd;
    }
}
