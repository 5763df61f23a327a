namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using Texture = Zidaz.Texture;

/// <summary>Copy of a texture on the GPU, with premultiplied alpha so that soft edges have no fringes.</summary>
internal sealed unsafe class GpuTexture : GpuResource
{
    /// <summary>Upload buffer, reused for the frames of films.</summary>
    private static Color32[] mSpare = [];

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

    private static Color32[] Multiply(Color32[] pixels)
    {
        foreach (ref var p in pixels.AsSpan())
            if (p.A < 255)
                p = new Color32((byte)(p.R * p.A / 255), (byte)(p.G * p.A / 255), (byte)(p.B * p.A / 255), p.A);
        return pixels;
    }

    private void Upload(Texture texture)
    {
        var gl = Gpu.Gl;
        var pixels = texture.CopyTo(ref mSpare) ? mSpare : Multiply(texture.CopyPixels());
        // Mipmaps are only generated on the first upload. For textures that change repeatedly, that would take too much time.
        var isFirst = mVersion < 0;
        mVersion = texture.Version;
        mRepeats = texture.Repeats;
        Gpu.Bind(0, mTexture);
        fixed (Color32* data = pixels)
            gl.TexImage2D(
                TextureTarget.Texture2D,
                0,
                InternalFormat.Rgba8,
                (uint)texture.Width,
                (uint)texture.Height,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                data
            );
        if (isFirst)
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
}
