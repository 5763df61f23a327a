namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>
/// Shadow map of the sun for one camera. The depth of static objects is drawn once; each frame adds the moving ones and
/// only blurs the area around them. The map stores the mean depth and its deviation, which give soft shadow edges with
/// a single texture lookup (variance shadow map).
/// </summary>
internal sealed unsafe class ShadowMap : GpuResource
{
    private const int Size = 1024;

    /// <summary>Distance between two samples of the blur, in texels.</summary>
    private const float BlurStep = 1.3f;

    /// <summary>Total radius of the blur in texels.</summary>
    private const int BlurRadius = 8;

    /// <summary>Distance in meters that an object may sway before its shadow is updated.</summary>
    private const float Sway = .03f;

    /// <summary>Matrix for no shadows: all lookups miss the map, so that everything is in the sun.</summary>
    public static readonly Matrix4x4 None = new(0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 2, 2, -1, 1);

    private readonly (uint Frame, uint Texture) mStaticDepth;
    private readonly (uint Frame, uint Texture) mDepth;
    private readonly (uint Frame, uint Texture) mAcross;
    private readonly (uint Frame, uint Texture) mSoft;
    private readonly List<PixelRect> mPatches = [];
    private readonly List<Renderer> mMoving = [];

    // Moving objects whose shadows are in the map, with their bounding boxes at that time.
    private readonly Dictionary<Renderer, Bounds> mCast = [];
    private readonly List<Renderer> mCastAnew = [];
    private Matrix4x4 mView;
    private Vector3 mSun;
    private Vector3 mCenter;
    private float mWidth;
    private long mStaticHash;

    /// <summary>Version number of the map's static part.</summary>
    public int StaticVersion { get; private set; }

    /// <summary>Version number of the finished map.</summary>
    public int Version { get; private set; }

    public ShadowMap(Gpu gpu)
        : base(gpu)
    {
        mStaticDepth = MakeDepth();
        mDepth = MakeDepth();
        mAcross = MakeSoft();
        mSoft = MakeSoft();
    }

    /// <summary>Texture with the finished map, which shaders read as "shadowMap".</summary>
    public uint Map => mSoft.Texture;

    /// <summary>Old and new bounding boxes of the objects whose shadows have changed in the last update.</summary>
    public List<Bounds> Changed { get; } = [];

    /// <summary>Updates the shadow map. Returns the matrix from world space to the map.</summary>
    public Matrix4x4 Draw(SceneLighting lighting, Camera camera, List<Renderer> renderers)
    {
        var hasMoved = FollowCamera(lighting, camera);
        var staticHash = 0L;
        var volume = new ViewFrustum(mView);
        mMoving.Clear();
        foreach (var renderer in renderers)
        {
            if (!renderer.CastsShadow || !camera.Layers.Has(renderer.Owner.Layer) || !IsSolid(renderer))
                continue;
            var cache = RendererCache.Of(renderer);
            if (cache.IsStatic)
                staticHash += (renderer.Serial + 1) * 7919 * (renderer.Serial + 3);
            else if (volume.Intersects(cache.Box) && IsSeen(cache.Box, lighting, camera))
                mMoving.Add(renderer);
        }

        var gl = Gpu.Gl;
        Gpu.BeginWorld();
        gl.Enable(EnableCap.DepthClamp);
        gl.Viewport(0, 0, Size, Size);
        mPatches.Clear();
        if (hasMoved || staticHash != mStaticHash)
        {
            mStaticHash = staticHash;
            StaticVersion++;
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, mStaticDepth.Frame);
            gl.Clear(ClearBufferMask.DepthBufferBit);
            foreach (var renderer in renderers)
            {
                if (!renderer.CastsShadow || !camera.Layers.Has(renderer.Owner.Layer) || !IsSolid(renderer))
                    continue;
                var cache = RendererCache.Of(renderer);
                if (cache.IsStatic && volume.Intersects(cache.Box))
                    DrawDepth(renderer, cache);
            }
            mPatches.Add(new PixelRect(0, 0, Size, Size));
        }
        FindChanged();
        if (mPatches.Count > 0)
            Renew();
        gl.Disable(EnableCap.DepthClamp);
        return mView * Matrix4x4.CreateScale(.5f) * Matrix4x4.CreateTranslation(.5f, .5f, .5f);
    }

    protected override void Delete()
    {
        foreach (var (frame, texture) in new[] { mStaticDepth, mDepth, mAcross, mSoft })
        {
            Gpu.Gl.DeleteFramebuffer(frame);
            Gpu.Gl.DeleteTexture(texture);
        }
    }

    /// <summary>Moves the shadowed area with the camera in large steps, so that static objects rarely have to be drawn again.</summary>
    private bool FollowCamera(SceneLighting lighting, Camera camera)
    {
        var width = lighting.Light!.ShadowWidth;
        var ahead = camera.Transform.Position + camera.Transform.Forward * width * .4f;
        if (lighting.Sun == mSun && width == mWidth && Vector3.Distance(ahead, mCenter) < width / 8)
            return false;
        mSun = lighting.Sun;
        mWidth = width;
        // Aligned to whole texels, so that static shadows don't flicker.
        var turn = Matrix4x4.CreateLookAtLeftHanded(
            mSun,
            Vector3.Zero,
            MathF.Abs(mSun.Y) > .99f ? Vector3.UnitZ : Vector3.UnitY
        );
        var seen = Vector3.Transform(ahead, turn);
        var texel = width / Size;
        seen = new Vector3(MathF.Floor(seen.X / texel) * texel, MathF.Floor(seen.Y / texel) * texel, seen.Z);
        mCenter = ahead;
        mView = turn * Matrix4x4.CreateTranslation(-seen) * Matrix4x4.CreateScale(2 / width, 2 / width, 1.2f / width);
        return true;
    }

    /// <summary>Finds the shadows that must be redrawn. An object that hardly moves keeps its shadow, unless it overlaps one that changes.</summary>
    private void FindChanged()
    {
        Changed.Clear();
        mCastAnew.Clear();
        foreach (var (who, box) in mCast)
            if (!mMoving.Contains(who))
            {
                mCast.Remove(who);
                Change(box);
            }
        bool isLarger;
        do
        {
            isLarger = false;
            foreach (var who in mMoving)
            {
                var box = RendererCache.Of(who).Box;
                var isIn = mCast.TryGetValue(who, out var before);
                if (mCastAnew.Contains(who) || isIn && IsNear(before, box) && !IsTouched(before))
                    continue;
                isLarger = true;
                mCastAnew.Add(who);
                mCast[who] = box;
                if (isIn)
                    Change(before);
                Change(box);
            }
        } while (isLarger);
    }

    private static bool IsSeen(Bounds caster, SceneLighting lighting, Camera camera)
    {
        if (lighting.IsSunLow)
            return true;
        var (box, way) = lighting.ShadowOf(caster);
        return camera.Frustum.Intersects(box.Including(box with { Center = box.Center + way }));
    }

    private static bool IsNear(Bounds a, Bounds b) =>
        Vector3.Distance(a.Min, b.Min) < Sway && Vector3.Distance(a.Max, b.Max) < Sway;

    private bool IsTouched(Bounds box)
    {
        var place = PatchOf(box);
        foreach (var patch in mPatches)
            if (patch.Touches(place))
                return true;
        return false;
    }

    private void Change(Bounds box)
    {
        Changed.Add(box);
        PixelRect.AddMerged(mPatches, PatchOf(box));
    }

    private void Renew()
    {
        Version++;
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, mStaticDepth.Frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, mDepth.Frame);
        foreach (var p in mPatches)
            gl.BlitFramebuffer(
                p.Left,
                p.Low,
                p.Right,
                p.High,
                p.Left,
                p.Low,
                p.Right,
                p.High,
                ClearBufferMask.DepthBufferBit,
                BlitFramebufferFilter.Nearest
            );
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, mDepth.Frame);
        foreach (var renderer in mCastAnew)
            DrawDepth(renderer, RendererCache.Of(renderer));

        gl.Disable(EnableCap.DepthTest);
        gl.Enable(EnableCap.ScissorTest);
        Blur("FIRST", mAcross.Frame, mDepth.Texture, new Vector2(BlurStep / Size, 0), 2 * BlurRadius);
        Blur("", mSoft.Frame, mAcross.Texture, new Vector2(0, BlurStep / Size), BlurRadius);
        gl.Disable(EnableCap.ScissorTest);
        gl.Enable(EnableCap.DepthTest);
    }

    private void Blur(string defines, uint frame, uint source, Vector2 way, int above)
    {
        var program = Gpu.Program("full.vert", "blur.frag", defines);
        program.Set("way", way);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Gpu.Bind(0, source);
        foreach (var p in mPatches)
        {
            Gpu.Gl.Scissor(
                p.Left - BlurRadius,
                p.Low - above,
                (uint)(p.Right - p.Left + 2 * BlurRadius),
                (uint)(p.High - p.Low + 2 * above)
            );
            Gpu.DrawFullScreen();
        }
    }

    private void DrawDepth(Renderer renderer, RendererCache cache)
    {
        if (cache.MeshOf(Gpu, renderer) is not { } mesh)
            return;
        var program = Gpu.Program("depth.vert", "depth.frag");
        program.Set("view", mView);
        program.Set("model", cache.WorldMatrix);
        Gpu.Gl.FrontFace(cache.IsMirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        mesh.Draw();
    }

    private static bool IsSolid(Renderer renderer) =>
        renderer is MeshRenderer or SkinnedRenderer
        && renderer.SharedMaterials is [{ IsDestroyed: false } material, ..]
        && material.Color.A >= 1
        && material.ActiveShader.Kind is ShaderKind.Lit or ShaderKind.Unlit or ShaderKind.Figure;

    private PixelRect PatchOf(Bounds box)
    {
        var seen = box.Transformed(mView);
        var min = (seen.Min + Vector3.One) * Size / 2;
        var max = (seen.Max + Vector3.One) * Size / 2;
        return new PixelRect(
            (int)Math.Clamp(min.X, 0, Size),
            (int)Math.Clamp(min.Y, 0, Size),
            (int)Math.Clamp(max.X + 1, 0, Size),
            (int)Math.Clamp(max.Y + 1, 0, Size)
        );
    }

    private (uint Frame, uint Texture) MakeDepth() =>
        Make(
            InternalFormat.DepthComponent16,
            PixelFormat.DepthComponent,
            PixelType.UnsignedShort,
            FramebufferAttachment.DepthAttachment
        );

    private (uint Frame, uint Texture) MakeSoft() =>
        Make(InternalFormat.RG16, PixelFormat.RG, PixelType.UnsignedShort, FramebufferAttachment.ColorAttachment0);

    private (uint Frame, uint Texture) Make(
        InternalFormat format,
        PixelFormat layout,
        PixelType type,
        FramebufferAttachment place
    )
    {
        var gl = Gpu.Gl;
        var made = Gpu.CreateFramebuffer(Size, Size, format, layout, type, place);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToBorder);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToBorder);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBorderColor, [1f, 1f, 1f, 1f]);
        // Older drivers don't draw into a depth-only framebuffer unless its color buffers are switched off.
        if (place == FramebufferAttachment.DepthAttachment)
        {
            gl.DrawBuffer(DrawBufferMode.None);
            gl.ReadBuffer(ReadBufferMode.None);
        }
        return made;
    }
}
