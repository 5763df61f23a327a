/*
 * Collects textured, coloured rectangles as triangles in memory and sends them to the GPU
 * together. Begin sets the texture and glow for what follows and first draws what is waiting if
 * either changes; Add then appends six vertices per rectangle. The last batch stays in memory
 * until Flush is called, so a caller has to flush after its last shape and before anything that
 * must be drawn on top.
 */
namespace Zidaz.Desktop;

using Silk.NET.OpenGL;
using Texture = Zidaz.Texture;

/// <summary>Sprite batch: draws consecutive sprites, texts, lines and particles with the same texture in a single draw call.</summary>
internal sealed unsafe class SpriteBatch
{
    private readonly Gpu mGpu;
    private readonly uint mArray;
    private readonly uint mBuffer;
    private SpriteVertex[] mVertices = new SpriteVertex[1024];
    private int mCount;
    private uint mTexture;
    private bool mGlows;

    public SpriteBatch(Gpu gpu)
    {
        var gl = gpu.Gl;
        mGpu = gpu;
        mArray = gl.GenVertexArray();
        mBuffer = gl.GenBuffer();
        gl.BindVertexArray(mArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mBuffer);
        gl.EnableVertexAttribArray(0);
        // The offsets follow the field order of SpriteVertex: three floats at 0, two floats at 12,
        // four colour bytes at 20, scaled to 0..1. They have to change together with that struct.
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, (uint)sizeof(SpriteVertex), (void*)0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, (uint)sizeof(SpriteVertex), (void*)12);
        gl.EnableVertexAttribArray(2);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(SpriteVertex), (void*)20);
    }

    /// <summary>Sets the texture for the following shapes. Starts a new batch if it is a different one.</summary>
    public void Begin(SceneLighting lighting, Texture? picture, bool glows)
    {
        // Done first, because uploading a texture also binds it.
        var texture = GpuTexture.Of(mGpu, picture);
        if (texture == mTexture && glows == mGlows)
            return;
        // Has to run before the fields change, because Flush draws the waiting vertices with the
        // old texture and glow.
        Flush(lighting);
        mTexture = texture;
        mGlows = glows;
    }

    /// <summary>Adds a rectangle with the corners lower left, upper left, upper right, lower right.</summary>
    public void Add(ReadOnlySpan<Vector3> at, Rect part, Color32 from, Color32 to)
    {
        // Doubling once is enough, as the array starts at 1024: 170 rectangles fill 1020 places,
        // and the next one enlarges it to 2048.
        if (mCount + 6 > mVertices.Length)
            Array.Resize(ref mVertices, mVertices.Length * 2);
        var a = new SpriteVertex(at[0], new(part.Left, part.Bottom), from);
        var b = new SpriteVertex(at[1], new(part.Left, part.Top), from);
        var c = new SpriteVertex(at[2], new(part.Right, part.Top), to);
        var d = new SpriteVertex(at[3], new(part.Right, part.Bottom), to);
        var corners = mVertices.AsSpan(mCount, 6);
        // Two triangles, a-b-c and a-c-d, which share the diagonal from lower left to upper right.
        corners[0] = a;
        corners[1] = b;
        corners[2] = c;
        corners[3] = a;
        corners[4] = c;
        corners[5] = d;
        mCount += 6;
    }

    public void Flush(SceneLighting lighting)
    {
        if (mCount == 0)
            return;
        var program = mGpu.Program("flat.vert", "flat.frag");
        lighting.Apply(program);
        program.Set("glow", mGlows ? 0f : 1f);
        mGpu.Bind(0, mTexture);
        // Flat shapes can be seen from behind or be mirrored, which reverses their winding, so
        // culling is off for this call only.
        mGpu.Gl.Disable(EnableCap.CullFace);
        mGpu.Gl.BindVertexArray(mArray);
        mGpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, mBuffer);
        mGpu.Gl.BufferData<SpriteVertex>(
            BufferTargetARB.ArrayBuffer,
            mVertices.AsSpan(0, mCount),
            BufferUsageARB.StreamDraw
        );
        mGpu.Gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)mCount);
        mGpu.Gl.Enable(EnableCap.CullFace);
        mGpu.DrawCalls++;
        mCount = 0;
    }
}
