namespace Zidaz.Desktop;

/// <summary>Data cached for each renderer between frames: its world matrix, bounding box, and how long it hasn't moved.</summary>
internal sealed class RendererCache
{
    /// <summary>Number of frames without movement after which an object counts as static.</summary>
    private const int FramesUntilStatic = 30;

    private int mFrame;
    private int mTreeVersion = -1;
    private int mSkinnedFrame;
    private int mMaterialHash;
    private int mMeshVersion;
    private int mStillFrames = FramesUntilStatic;
    private Canvas? mCanvas;
    private Mesh? mMesh;
    private GpuMesh? mSkinnedMesh;
    private float mScreenSize;
    private int mScreenSizeFrame;

    public Matrix4x4 WorldMatrix { get; private set; }

    public Matrix4x4 NormalMatrix { get; private set; }

    public bool IsMirrored { get; private set; }

    public Bounds Box { get; private set; }

    public bool IsStatic => mStillFrames >= FramesUntilStatic;

    /// <summary>Version number of position and shape.</summary>
    public int Version { get; private set; }

    public static RendererCache Of(Renderer renderer) => (RendererCache)(renderer.RenderCache ??= new RendererCache());

    /// <summary>Logs the error and disables a renderer that can't be drawn, because it would fail in every frame.</summary>
    public static void DisableFailed(Renderer renderer, Exception reason)
    {
        Log.Exception(reason, renderer);
        renderer.Enabled = false;
    }

    /// <summary>Updates the data. Only the first call in each frame has an effect.</summary>
    public void Refresh(Renderer renderer, int frame)
    {
        if (mFrame == frame)
            return;
        try
        {
            Update(renderer, frame);
        }
        catch (Exception e)
        {
            DisableFailed(renderer, e);
        }
    }

    /// <summary>Reports the size of the object on the screen in pixels, for its level of detail. The largest size of all cameras counts.</summary>
    public void ReportScreenSize(float size)
    {
        if (size >= mScreenSize || mFrame - mScreenSizeFrame >= FramesUntilStatic)
        {
            mScreenSize = size;
            mScreenSizeFrame = mFrame;
        }
    }

    public GpuMesh? MeshOf(Gpu gpu, Renderer renderer)
    {
        try
        {
            return UpdateMesh(gpu, renderer);
        }
        catch (Exception e)
        {
            DisableFailed(renderer, e);
            return null;
        }
    }

    /// <summary>Returns the nearest canvas above the renderer, or null. Such renderers are drawn between widgets.</summary>
    public Canvas? CanvasOf(Renderer renderer)
    {
        if (mTreeVersion == Stage.TreeVersion)
            return mCanvas;
        mTreeVersion = Stage.TreeVersion;
        return mCanvas = renderer.Owner.GetAbove<Canvas>();
    }

    private void Update(Renderer renderer, int frame)
    {
        var isFirst = mFrame == 0;
        mFrame = frame;
        if (renderer is SkinnedRenderer)
        {
            // The vertices of skinned meshes are calculated in world space.
            WorldMatrix = Matrix4x4.Identity;
            NormalMatrix = Matrix4x4.Identity;
            IsMirrored = renderer.Transform.World.GetDeterminant() < 0;
            mStillFrames = 0;
            Box = renderer.WorldBox;
            return;
        }
        // Flowing water changes in every frame, although its shape doesn't.
        var look = 0;
        foreach (var material in renderer.SharedMaterials)
            look = HashCode.Combine(look, material?.Version);
        var hasSameLook = look == mMaterialHash;
        mMaterialHash = look;
        var place = renderer.Transform.World;
        var mesh = (renderer as MeshRenderer)?.Mesh;
        var hasSameShape = mesh is null
            ? renderer is SpriteRenderer or TextMesh && renderer.WorldBox == Box
            : ReferenceEquals(mesh, mMesh) && mesh.Version == mMeshVersion;
        if (place == WorldMatrix && !isFirst && hasSameShape)
        {
            mStillFrames = hasSameLook ? Math.Min(mStillFrames + 1, FramesUntilStatic) : 0;
            return;
        }
        if (!isFirst)
            mStillFrames = 0;
        Version++;
        WorldMatrix = place;
        mMesh = mesh;
        mMeshVersion = mesh?.Version ?? 0;
        Box = renderer.WorldBox;
        var x = new Vector3(place.M11, place.M12, place.M13);
        var y = new Vector3(place.M21, place.M22, place.M23);
        var z = new Vector3(place.M31, place.M32, place.M33);
        IsMirrored = Vector3.Dot(Vector3.Cross(x, y), z) < 0;
        // Normal matrix: keeps normals perpendicular to the surface even on stretched and flattened shapes.
        var a = Vector3.Cross(y, z);
        var b = Vector3.Cross(z, x);
        var c = Vector3.Cross(x, y);
        if (IsMirrored)
        {
            a = -a;
            b = -b;
            c = -c;
        }
        NormalMatrix = new Matrix4x4(a.X, a.Y, a.Z, 0, b.X, b.Y, b.Z, 0, c.X, c.Y, c.Z, 0, 0, 0, 0, 1);
    }

    private GpuMesh? UpdateMesh(Gpu gpu, Renderer renderer)
    {
        if (renderer is MeshRenderer { Mesh: { } mesh } && mesh != null)
            return GpuMesh.Of(gpu, MeshSubdivision.Of(mesh, mScreenSize));
        if (renderer is not SkinnedRenderer skinned || skinned.Mesh == null)
            return null;
        var shape = MeshSubdivision.Of(skinned.Mesh, mScreenSize);
        if (
            mSkinnedMesh is null
            || mSkinnedMesh.Mesh != shape
            || mSkinnedMesh.Version != shape.Version
            || mSkinnedMesh.Gpu != gpu
        )
        {
            mSkinnedMesh?.Dispose();
            mSkinnedMesh = new GpuMesh(gpu, shape, isSkinned: true);
            mSkinnedFrame = 0;
        }
        if (mSkinnedFrame != mFrame)
            mSkinnedMesh.Upload(Skinner.Deform(skinned, shape));
        mSkinnedFrame = mFrame;
        return mSkinnedMesh;
    }
}
