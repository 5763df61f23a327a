namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using Texture = Zidaz.Texture;

/// <summary>Sprite batch: draws consecutive sprites, texts, lines and particles with the same texture in a single draw call.</summary>
internal sealed unsafe class FlatBatch
{
    private readonly Gpu mGpu;
    private readonly uint mArray;
    private readonly uint mBuffer;
    private FlatCorner[] mCorners = new FlatCorner[1024];
    private int mCount;
    private uint mTexture;
    private bool mGlows;

    public FlatBatch(Gpu gpu)
    {
        var gl = gpu.Gl;
        mGpu = gpu;
        mArray = gl.GenVertexArray();
        mBuffer = gl.GenBuffer();
        gl.BindVertexArray(mArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mBuffer);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, (uint)sizeof(FlatCorner), (void*)0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, (uint)sizeof(FlatCorner), (void*)12);
        gl.EnableVertexAttribArray(2);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(FlatCorner), (void*)20);
    }

    /// <summary>Sets the texture for the following shapes. Starts a new batch if it is a different one.</summary>
    public void Begin(Scenery scenery, Texture? picture, bool glows)
    {
        // Done first, because uploading a texture also binds it.
        var texture = GpuTexture.Of(mGpu, picture);
        if (texture == mTexture && glows == mGlows)
            return;
        Flush(scenery);
        mTexture = texture;
        mGlows = glows;
    }

    /// <summary>Adds a rectangle with the corners lower left, upper left, upper right, lower right.</summary>
    public void Add(ReadOnlySpan<Vector3> at, Rect part, Color32 from, Color32 to)
    {
        if (mCount + 6 > mCorners.Length)
            Array.Resize(ref mCorners, mCorners.Length * 2);
        var a = new FlatCorner(at[0], new(part.Left, part.Bottom), from);
        var b = new FlatCorner(at[1], new(part.Left, part.Top), from);
        var c = new FlatCorner(at[2], new(part.Right, part.Top), to);
        var d = new FlatCorner(at[3], new(part.Right, part.Bottom), to);
        var corners = mCorners.AsSpan(mCount, 6);
        corners[0] = a;
        corners[1] = b;
        corners[2] = c;
        corners[3] = a;
        corners[4] = c;
        corners[5] = d;
        mCount += 6;
    }

    public void Flush(Scenery scenery)
    {
        if (mCount == 0)
            return;
        var program = mGpu.Program("flat.vert", "flat.frag");
        scenery.Apply(program);
        program.Set("glow", mGlows ? 0f : 1f);
        mGpu.Bind(0, mTexture);
        mGpu.Gl.Disable(EnableCap.CullFace);
        mGpu.Gl.BindVertexArray(mArray);
        mGpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, mBuffer);
        mGpu.Gl.BufferData<FlatCorner>(
            BufferTargetARB.ArrayBuffer,
            mCorners.AsSpan(0, mCount),
            BufferUsageARB.StreamDraw
        );
        mGpu.Gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)mCount);
        mGpu.Gl.Enable(EnableCap.CullFace);
        mGpu.Calls++;
        mCount = 0;
    }
}
