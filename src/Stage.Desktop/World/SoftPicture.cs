namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Silk.NET.OpenGL;

/// <summary>
/// The finished picture of the worlds for machines without a real GPU, its jagged edges softened. Programs that run for every pixel are slow there;
/// this reads, softens and shows a picture in a tenth of their time. It lies in memory as the window does, so that showing it is a mere copy.
/// </summary>
internal sealed unsafe class SoftPicture : GpuThing
{
    /// <summary>Rows at a time stay near the processor.</summary>
    private const int Strip = 48;

    /// <summary>Pixels worked on at a time; as many stand free before and behind each row.</summary>
    private const int Group = 8;

    /// <summary>Of brightness, at most 510: less is no edge.</summary>
    private const int LeastEdge = 41;

    private readonly uint mTexture;
    private readonly uint mFrame;
    private readonly int mStride;
    private readonly uint[] mRead;
    private readonly uint[] mSoft;

    public SoftPicture(Gpu gpu, int width, int height)
        : base(gpu)
    {
        Width = width;
        Height = height;
        mStride = width + 2 * Group;
        mRead = new uint[(Strip + 2) * mStride];
        mSoft = new uint[Strip * mStride];
        var gl = gpu.Gl;
        mTexture = gl.GenTexture();
        gpu.Bind(0, mTexture);
        // Only the format without a size takes over the order of the colours, which is that of windows.
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Bgra,
            PixelType.UnsignedByte,
            null
        );
        mFrame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, mFrame);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            mTexture,
            0
        );
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Takes over a picture of the same size.</summary>
    public void Take(GpuTarget picture, bool softens)
    {
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Frame);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.PackRowLength, mStride);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, mStride);
        Gpu.Bind(0, mTexture);
        for (var low = 0; low < Height; low += Strip)
        {
            var rows = Math.Min(Strip, Height - low);
            Read(low, rows);
            for (var row = 0; row < rows; row++)
                Soften(
                    mRead,
                    (row + 1) * mStride,
                    mSoft,
                    (rows - 1 - row) * mStride,
                    softens ? LeastEdge : int.MaxValue
                );
            fixed (uint* soft = &mSoft[Group])
                gl.TexSubImage2D(
                    TextureTarget.Texture2D,
                    0,
                    0,
                    Height - low - rows,
                    (uint)Width,
                    (uint)rows,
                    PixelFormat.Bgra,
                    PixelType.UnsignedByte,
                    soft
                );
        }
        gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    public void Show(uint frame, PictureArea area)
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, mFrame);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        Gpu.Gl.BlitFramebuffer(
            0,
            0,
            Width,
            Height,
            area.Left,
            area.Low + area.Height,
            area.Left + area.Width,
            area.Low,
            ClearBufferMask.ColorBufferBit,
            Width == area.Width ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear
        );
    }

    /// <summary>Fetches rows with those next to them. Pixels at the border are their own neighbours.</summary>
    private void Read(int low, int rows)
    {
        var first = Math.Max(low - 1, 0);
        var end = Math.Min(low + rows + 1, Height);
        fixed (uint* read = &mRead[(first - low + 1) * mStride + Group])
            Gpu.Gl.ReadPixels(
                0,
                first,
                (uint)Width,
                (uint)(end - first),
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                read
            );
        if (first == low)
            Array.Copy(mRead, mStride, mRead, 0, mStride);
        if (end == low + rows)
            Array.Copy(mRead, rows * mStride, mRead, (rows + 1) * mStride, mStride);
        for (var row = mStride; row <= rows * mStride; row += mStride)
        {
            mRead[row + Group - 1] = mRead[row + Group];
            mRead[row + Group + Width] = mRead[row + Group + Width - 1];
        }
    }

    // Optimized at once: it runs a thousand times for each picture.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Soften(uint[] read, int from, uint[] soft, int to, int leastEdge)
    {
        // Two of the four colours at a time, so that there is room to reckon.
        var pair = Vector256.Create(0x00FF00FFu);
        var opaque = Vector256.Create(0xFF000000u);
        for (var x = Group; x < Group + Width; x += Group)
        {
            ref var place = ref read[from + x];
            var own = Vector256.LoadUnsafe(ref place);
            var left = Vector256.LoadUnsafe(ref Unsafe.Add(ref place, -1));
            var right = Vector256.LoadUnsafe(ref Unsafe.Add(ref place, 1));
            var low = Vector256.LoadUnsafe(ref Unsafe.Add(ref place, -mStride));
            var high = Vector256.LoadUnsafe(ref Unsafe.Add(ref place, mStride));
            var red = own & pair;
            var green = own >> 8 & pair;
            var edge = Vector256.Max(
                Vector256.Abs(Brightness(left) - Brightness(right)),
                Vector256.Abs(Brightness(low) - Brightness(high))
            );
            if (Vector256.GreaterThanAny(edge, Vector256.Create(leastEdge)))
            {
                // Up to .15 of each neighbour, in 128ths.
                var part = Vector256.Clamp((edge - Vector256.Create(leastEdge)) * 2, default, Vector256.Create(256));
                part = part * 19 >> 8;
                var parts = (part | part << 16).AsInt16();
                red = Mix(red, (left & pair) + (right & pair) + (low & pair) + (high & pair), parts);
                green = Mix(
                    green,
                    (left >> 8 & pair) + (right >> 8 & pair) + (low >> 8 & pair) + (high >> 8 & pair),
                    parts
                );
            }
            (red << 16 | red >> 16 | green << 8 | opaque).StoreUnsafe(ref soft[to + x]);
        }
    }

    private static Vector256<int> Brightness(Vector256<uint> pixels) =>
        ((pixels >> 7 & Vector256.Create(0x1FEu)) + (pixels & Vector256.Create(0xFFu))).AsInt32();

    private static Vector256<uint> Mix(Vector256<uint> own, Vector256<uint> neighbours, Vector256<short> parts)
    {
        var far = neighbours.AsInt16() - (own.AsInt16() << 2);
        return (own.AsInt16() + (far * parts + Vector256.Create((short)64) >> 7)).AsUInt32();
    }

    protected override void Delete()
    {
        Gpu.Gl.DeleteFramebuffer(mFrame);
        Gpu.Gl.DeleteTexture(mTexture);
    }
}
