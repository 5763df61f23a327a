namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>
/// Vertex and index buffers of a mesh on the GPU. Positions and normals are in a separate vertex buffer, so that a
/// skinned figure can replace them in each frame.
/// </summary>
internal sealed unsafe class GpuMesh : GpuResource
{
    private readonly uint mVertexArray;
    private readonly uint mColorBuffer;
    private readonly uint mCoordinateBuffer;
    private readonly uint mIndexBuffer;
    private readonly int[] mParts;
    private readonly MeshChunk[] mChunks = [];
    private readonly int mIndexCount;

    /// <param name="isSkinned">True if positions and normals are uploaded in each frame.</param>
    public GpuMesh(Gpu gpu, Mesh mesh, bool isSkinned)
        : base(gpu)
    {
        // Some drivers read beyond the end of the buffer or crash if an index is invalid.
        if (mesh.Triangles.Length > 0 && mesh.Triangles.Max() >= mesh.Positions.Length)
            throw new InvalidOperationException($"Triangles of {mesh.Name} lack corners.");
        var gl = gpu.Gl;
        Mesh = mesh;
        Version = mesh.Version;
        mParts = mesh.Parts;
        mIndexCount = mesh.Triangles.Length;
        mVertexArray = gl.GenVertexArray();
        gl.BindVertexArray(mVertexArray);

        VertexBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, VertexBuffer);
        if (!isSkinned)
            Upload(PackedVertex.Of(mesh));
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, (uint)sizeof(PackedVertex), (void*)0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(
            1,
            4,
            VertexAttribPointerType.Int2101010Rev,
            true,
            (uint)sizeof(PackedVertex),
            (void*)12
        );

        mColorBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mColorBuffer);
        if (mesh.Colors.Length == mesh.Positions.Length)
        {
            gl.BufferData<Color32>(BufferTargetARB.ArrayBuffer, mesh.Colors, BufferUsageARB.StaticDraw);
            gl.EnableVertexAttribArray(2);
            gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, 0, (void*)0);
        }
        if (mesh.TextureCoordinates.Length == mesh.Positions.Length)
        {
            mCoordinateBuffer = gl.GenBuffer();
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, mCoordinateBuffer);
            gl.BufferData<Vector2>(BufferTargetARB.ArrayBuffer, mesh.TextureCoordinates, BufferUsageARB.StaticDraw);
            gl.EnableVertexAttribArray(3);
            gl.VertexAttribPointer(3, 2, VertexAttribPointerType.Float, false, 0, (void*)0);
        }
        mIndexBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, mIndexBuffer);
        var triangles = mesh.Triangles;
        if (!isSkinned)
            (triangles, mChunks) = MeshChunk.Divide(mesh);
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, triangles, BufferUsageARB.StaticDraw);
    }

    public Mesh Mesh { get; }

    /// <summary>Version of the mesh at the time of the upload.</summary>
    public int Version { get; }

    private uint VertexBuffer { get; }

    /// <summary>Returns the buffers that all renderers of a mesh share. Uploads the mesh if it is new or has changed.</summary>
    public static GpuMesh Of(Gpu gpu, Mesh mesh)
    {
        if (mesh.GpuCopy is GpuMesh known && known.Gpu == gpu && known.Version == mesh.Version)
            return known;
        mesh.GpuCopy?.Dispose();
        var copy = new GpuMesh(gpu, mesh, isSkinned: false);
        mesh.GpuCopy = copy;
        return copy;
    }

    /// <summary>Uploads the positions and normals of a skinned figure for the current frame.</summary>
    public void Upload(ReadOnlySpan<PackedVertex> vertices)
    {
        Gpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, VertexBuffer);
        Gpu.Gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StreamDraw);
    }

    /// <param name="part">Index of the submesh, or -1 for all.</param>
    /// <param name="view">Matrix from mesh to clip space for frustum culling, or null to draw everything.</param>
    public void Draw(int part = -1, Matrix4x4? view = null)
    {
        Gpu.Gl.BindVertexArray(mVertexArray);
        // Default for meshes without vertex colors.
        Gpu.Gl.VertexAttrib4(2, 1f, 1f, 1f, 1f);
        var isWhole = part < 0 || part >= mParts.Length;
        var first = isWhole ? 0 : mParts[part];
        var end = isWhole || part == mParts.Length - 1 ? mIndexCount : mParts[part + 1];
        if (mChunks.Length > 0 && view is { } seen)
        {
            var frustum = new ViewFrustum(seen);
            foreach (var chunk in mChunks)
            {
                if (chunk.First < first || chunk.First >= end || frustum.Intersects(chunk.Box))
                    continue;
                Draw(first, chunk.First);
                first = chunk.End;
            }
        }
        Draw(first, end);
    }

    private void Draw(int first, int end)
    {
        if (first == end)
            return;
        Gpu.Gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)(end - first),
            DrawElementsType.UnsignedShort,
            (void*)(first * sizeof(ushort))
        );
        Gpu.DrawCalls++;
    }

    protected override void Delete()
    {
        Gpu.Gl.DeleteVertexArray(mVertexArray);
        foreach (var buffer in new[] { VertexBuffer, mColorBuffer, mCoordinateBuffer, mIndexBuffer })
            if (buffer != 0)
                Gpu.Gl.DeleteBuffer(buffer);
    }
}
