namespace Zidaz.Desktop;

/// <summary>Data cached for each renderer between frames: its world matrix, bounding box, and how long it hasn't moved.</summary>
internal sealed class Standing
{
    /// <summary>Number of frames without movement after which an object counts as static.</summary>
    private const int Rest = 30;

    private int mPicture;
    private int mTree = -1;
    private int mSkinned;
    private int mLook;
    private int mVersion;
    private int mStill = Rest;
    private Canvas? mCanvas;
    private Mesh? mMesh;
    private GpuMesh? mSkin;
    private float mSize;
    private int mAppeared;

    public Matrix4x4 Place { get; private set; }

    public Matrix4x4 Turn { get; private set; }

    public bool IsMirrored { get; private set; }

    public Bounds Box { get; private set; }

    public bool IsStill => mStill >= Rest;

    /// <summary>Version number of position and shape.</summary>
    public int Moves { get; private set; }

    public static Standing Of(Renderer renderer) => (Standing)(renderer.Drawn ??= new Standing());

    /// <summary>Logs the error and disables a renderer that can't be drawn, because it would fail in every frame.</summary>
    public static void GiveUp(Renderer renderer, Exception reason)
    {
        Log.Exception(reason, renderer);
        renderer.Enabled = false;
    }

    /// <summary>Updates the data. Only the first call in each frame has an effect.</summary>
    public void Refresh(Renderer renderer, int picture)
    {
        if (mPicture == picture)
            return;
        try
        {
            Follow(renderer, picture);
        }
        catch (Exception e)
        {
            GiveUp(renderer, e);
        }
    }

    /// <summary>Reports the size of the object on the screen in pixels, for its level of detail. The largest size of all cameras counts.</summary>
    public void Appear(float size)
    {
        if (size >= mSize || mPicture - mAppeared >= Rest)
        {
            mSize = size;
            mAppeared = mPicture;
        }
    }

    public GpuMesh? MeshOf(Gpu gpu, Renderer renderer)
    {
        try
        {
            return Copy(gpu, renderer);
        }
        catch (Exception e)
        {
            GiveUp(renderer, e);
            return null;
        }
    }

    /// <summary>Returns the nearest canvas above the renderer, or null. Such renderers are drawn between widgets.</summary>
    public Canvas? CanvasOf(Renderer renderer)
    {
        if (mTree == Stage.TreeVersion)
            return mCanvas;
        mTree = Stage.TreeVersion;
        return mCanvas = renderer.Owner.GetAbove<Canvas>();
    }

    private void Follow(Renderer renderer, int picture)
    {
        var isFirst = mPicture == 0;
        mPicture = picture;
        if (renderer is SkinnedRenderer)
        {
            // The vertices of skinned meshes are calculated in world space.
            Place = Matrix4x4.Identity;
            Turn = Matrix4x4.Identity;
            IsMirrored = renderer.Transform.World.GetDeterminant() < 0;
            mStill = 0;
            Box = renderer.WorldBox;
            return;
        }
        // Flowing water changes in every frame, although its shape doesn't.
        var look = 0;
        foreach (var material in renderer.SharedMaterials)
            look = HashCode.Combine(look, material?.Version);
        var hasSameLook = look == mLook;
        mLook = look;
        var place = renderer.Transform.World;
        var mesh = (renderer as MeshRenderer)?.Mesh;
        var hasSameShape = mesh is null
            ? renderer is SpriteRenderer or TextMesh && renderer.WorldBox == Box
            : ReferenceEquals(mesh, mMesh) && mesh.Version == mVersion;
        if (place == Place && !isFirst && hasSameShape)
        {
            mStill = hasSameLook ? Math.Min(mStill + 1, Rest) : 0;
            return;
        }
        if (!isFirst)
            mStill = 0;
        Moves++;
        Place = place;
        mMesh = mesh;
        mVersion = mesh?.Version ?? 0;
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
        Turn = new Matrix4x4(a.X, a.Y, a.Z, 0, b.X, b.Y, b.Z, 0, c.X, c.Y, c.Z, 0, 0, 0, 0, 1);
    }

    private GpuMesh? Copy(Gpu gpu, Renderer renderer)
    {
        if (renderer is MeshRenderer { Mesh: { } mesh } && mesh != null)
            return GpuMesh.Of(gpu, RoundShape.Of(mesh, mSize));
        if (renderer is not SkinnedRenderer skinned || skinned.Mesh == null)
            return null;
        var shape = RoundShape.Of(skinned.Mesh, mSize);
        if (mSkin is null || mSkin.Mesh != shape || mSkin.Version != shape.Version || mSkin.Gpu != gpu)
        {
            mSkin?.Dispose();
            mSkin = new GpuMesh(gpu, shape, isSkinned: true);
            mSkinned = 0;
        }
        if (mSkinned != mPicture)
            mSkin.Upload(Skinner.Bend(skinned, shape));
        mSkinned = mPicture;
        return mSkin;
    }
}
