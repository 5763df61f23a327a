namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Silk.NET.OpenGL;

/// <summary>
/// Anti-aliasing on the CPU for machines without a real GPU: softens the edges of finished images. A post-processing
/// shader or multisampling would take ten times as long there.
/// </summary>
internal sealed unsafe class SoftwareAntiAliasing(Gpu gpu)
{
    /// <summary>Number of rows per strip, small enough for the CPU cache.</summary>
    private const int Strip = 48;

    /// <summary>Number of pixels processed at once (SIMD). Each row has as many spare pixels at both ends.</summary>
    private const int Group = 8;

    /// <summary>Minimum difference in brightness (0 to 1020) that counts as an edge.</summary>
    private const int MinEdge = 41;

    private uint[] mRead = [];
    private uint[] mSoft = [];
    private int mStride;

    /// <summary>Copies part of an image to the lower left corner of a texture.</summary>
    /// <param name="isForWindow">True for the format of a window: rows from top to bottom, BGRA, opaque.</param>
    /// <param name="softens">False to copy without anti-aliasing.</param>
    public void Copy(RenderTarget picture, int width, int height, uint texture, bool isForWindow, bool softens = true)
    {
        mStride = width + 2 * Group;
        if (mRead.Length < (Strip + 2) * mStride)
        {
            mRead = new uint[(Strip + 2) * mStride];
            mSoft = new uint[Strip * mStride];
        }
        var gl = gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Framebuffer);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.PackRowLength, mStride);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, mStride);
        gpu.Bind(0, texture);
        for (var low = 0; low < height; low += Strip)
        {
            var rows = Math.Min(Strip, height - low);
            Read(low, rows, width, height);
            for (var row = 0; row < rows; row++)
                Soften(row, isForWindow ? rows - 1 - row : row, width, isForWindow, softens ? MinEdge : int.MaxValue);
            fixed (uint* soft = &mSoft[Group])
                gl.TexSubImage2D(
                    TextureTarget.Texture2D,
                    0,
                    0,
                    isForWindow ? height - low - rows : low,
                    (uint)width,
                    (uint)rows,
                    isForWindow ? PixelFormat.Bgra : PixelFormat.Rgba,
                    PixelType.UnsignedByte,
                    soft
                );
        }
        gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    /// <summary>Reads the rows of a strip and one more on each side. At the border of the image, the edge pixels are repeated.</summary>
    private void Read(int low, int rows, int width, int height)
    {
        // If the texture is that of the image itself, the row below has already been overwritten. The last strip still has it.
        if (low > 0)
            Array.Copy(mRead, Strip * mStride, mRead, 0, mStride);
        fixed (uint* read = &mRead[mStride + Group])
            gpu.Gl.ReadPixels(
                0,
                low,
                (uint)width,
                (uint)Math.Min(rows + 1, height - low),
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                read
            );
        if (low == 0)
            Array.Copy(mRead, mStride, mRead, 0, mStride);
        if (low + rows == height)
            Array.Copy(mRead, rows * mStride, mRead, (rows + 1) * mStride, mStride);
        for (var row = mStride; row <= rows * mStride; row += mStride)
        {
            mRead[row + Group - 1] = mRead[row + Group];
            mRead[row + Group + width] = mRead[row + Group + width - 1];
        }
    }

    // Fully optimized from the first call, because it runs about a thousand times per frame.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Soften(int from, int to, int width, bool isForWindow, int leastEdge)
    {
        // Two channels at a time, widened to 16 bits so that sums don't overflow.
        var pair = Vector256.Create(0x00FF00FFu);
        for (var x = Group; x < Group + width; x += Group)
        {
            ref var place = ref mRead[(from + 1) * mStride + x];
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
                // Blends in up to 15 % of each neighbor, in units of 1/128.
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
            var mixed = isForWindow
                ? red << 16 | red >> 16 | green << 8 | Vector256.Create(0xFF000000u)
                : red | green << 8;
            mixed.StoreUnsafe(ref mSoft[to * mStride + x]);
        }
    }

    // Green counts most. Alpha is included, so that the outline of transparent areas is an edge, too.
    private static Vector256<int> Brightness(Vector256<uint> pixels) =>
        ((pixels >> 7 & Vector256.Create(0x1FEu)) + (pixels & Vector256.Create(0xFFu)) + (pixels >> 24)).AsInt32();

    private static Vector256<uint> Mix(Vector256<uint> own, Vector256<uint> neighbors, Vector256<short> parts)
    {
        var far = neighbors.AsInt16() - (own.AsInt16() << 2);
        return (own.AsInt16() + (far * parts + Vector256.Create((short)64) >> 7)).AsUInt32();
    }
}
