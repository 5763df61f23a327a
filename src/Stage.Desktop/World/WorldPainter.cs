namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>Renders the 3D world of a camera into the bound target: opaque objects, sky, blob shadows, and finally blended objects.</summary>
internal sealed class WorldPainter
{
    /// <summary>Maximum distance from a canvas at which an object counts as being on it.</summary>
    public const float CanvasTolerance = .01f;

    /// <summary>Maximum distance in meters between a projector and its blob shadow.</summary>
    public const float BlobShadowDepth = 20;

    private readonly Gpu mGpu;
    private readonly SpriteBatch mBatch;
    private readonly SpriteGeometry mGeometry;
    private readonly FigureTextures mFigureTextures;
    private readonly List<Renderer> mRenderers = [];
    private readonly List<RenderItem> mOpaque = [];
    private readonly List<RenderItem> mBlended = [];
    private readonly List<Canvas> mCanvases = [];
    private readonly Color[] mRegions = new Color[9];
    private readonly Vector3[] mTints = new Vector3[9];
    private readonly Dictionary<Camera, StaticLayer> mStaticLayers = [];
    private readonly List<PixelRect> mShaded = [];
    private ShadowMap? mShadows;
    private int mFrame;

    // Number of blended objects that belong to the static background.
    private int mBackgroundCount;

    // Hash of what the previous cameras have drawn in this frame, or null if any of it moves.
    private int? mHashBelow;

    public WorldPainter(Gpu gpu)
    {
        mGpu = gpu;
        mBatch = new SpriteBatch(gpu);
        mGeometry = new SpriteGeometry(mBatch);
        mFigureTextures = new FigureTextures(gpu);
    }

    /// <summary>True if the last frame contained something that moves by itself, such as water.</summary>
    public bool IsAnimating { get; private set; }

    /// <summary>Starts a frame, in which <see cref="Refresh"/> updates each renderer once. One without new worlds needs no more than this.</summary>
    public void BeginFrame() => mFrame++;

    /// <summary>Collects the renderers and updates their cached data. Call it once per frame, before the cameras are drawn.</summary>
    public void CollectRenderers()
    {
        BeginFrame();
        IsAnimating = false;
        mHashBelow = 0;
        mRenderers.Clear();
        foreach (var component in SceneIndex.OfType(typeof(Renderer)))
        {
            var renderer = (Renderer)component;
            if (!renderer.IsActive)
                continue;
            var cache = RendererCache.Of(renderer);
            if (cache.CanvasOf(renderer) is not null)
                continue;
            cache.Refresh(renderer, mFrame);
            mRenderers.Add(renderer);
        }
    }

    /// <summary>True if the camera sees anything except its background. Blob shadows don't count, as they only appear on objects.</summary>
    public bool SeesAnything(Camera camera)
    {
        Sort(camera, Screen.Height, mRenderers, camera.Layers, float.NegativeInfinity);
        return mOpaque.Count + mBlended.Count > 0;
    }

    /// <summary>Draws the world as one camera sees it.</summary>
    /// <param name="hasShadows">True for the one camera per frame that has shadows, because the shadow map covers the area in front of it.</param>
    /// <param name="bind">Binds the target.</param>
    /// <param name="worlds">The target, if it can be copied to cache static objects.</param>
    public void Paint(Camera camera, int height, bool hasShadows, Action bind, RenderTarget? worlds = null)
    {
        var lighting = SceneLighting.Of(camera, height);
        Sort(camera, height, mRenderers, camera.Layers, DepthOfCanvases(camera));
        if (hasShadows && lighting.Light is { HasShadows: true })
            lighting.ShadowView = (mShadows ??= new ShadowMap(mGpu)).Draw(lighting, camera, mRenderers);
        bind();
        mGpu.BeginWorld();
        mGpu.Bind(1, mShadows?.Map ?? 0);
        mBackgroundCount =
            worlds is null || mOpaque.Exists(static item => IsStatic(item))
                ? 0
                : StaticBackground.Count(camera, mOpaque, mBlended);
        mShaded.Clear();
        var isCopied = worlds is not null && (mBackgroundCount > 0 || FindShaded(camera, lighting, worlds));
        var look = isCopied ? HashOfStatic(camera, lighting) : null;
        if (look is { } known && LayerOf(camera) is var layer && layer.CheckAppearance(known))
        {
            DrawStatic(camera, lighting, layer, worlds!, height);
            var calls = mGpu.DrawCalls;
            foreach (var item in mOpaque)
                if (!IsStatic(item))
                    Draw(item, lighting);
            DrawRest(camera, lighting, height, mBackgroundCount);
            mHashBelow = mGpu.DrawCalls == calls ? known : null;
            return;
        }
        mHashBelow = null;
        Clear(camera);
        foreach (var item in mOpaque)
            Draw(item, lighting);
        if (FilmPlayer.Find(camera, FilmMode.Behind) is { } behind)
            DrawFilm(behind, "BEHIND");
        else if (camera.Clear == CameraClear.Sky)
            DrawSky(lighting);
        DrawRest(camera, lighting, height);
    }

    // Draws what comes after the opaque objects: outlines, blob shadows, blended objects, films and debug lines.
    private void DrawRest(Camera camera, SceneLighting lighting, int height, int firstBlended = 0)
    {
        DrawOutlines(camera, lighting);
        DrawBlobShadows(camera, lighting);
        DrawBlended(camera, lighting, height, firstBlended, mBlended.Count);
        if (FilmPlayer.Find(camera, FilmMode.Before) is { } before)
            DrawFilm(before, "");
        if (camera.Target != null || DebugLines.Waiting.Count == 0)
            return;
        foreach (var (from, to, color) in DebugLines.Waiting)
            mGeometry.Add(from, to, color, lighting, camera, height);
        mBatch.Flush(lighting);
    }

    /// <summary>Frees the shadow map. The next frame with shadows creates a new one.</summary>
    public void FreeShadows()
    {
        mShadows?.Dispose();
        mShadows = null;
    }

    /// <summary>Frees the cached images of static objects, which will be drawn again.</summary>
    public void FreeStaticLayers()
    {
        foreach (var layer in mStaticLayers.Values)
            layer.Dispose();
        mStaticLayers.Clear();
    }

    /// <summary>Updates the cached data of renderers that are drawn between widgets.</summary>
    public void Refresh(IReadOnlyList<Renderer> renderers)
    {
        foreach (var renderer in renderers)
            RendererCache.Of(renderer).Refresh(renderer, mFrame);
    }

    /// <summary>Draws chosen renderers into the bound target, without sky, shadows and fog.</summary>
    public void PaintAlone(Camera camera, int height, IReadOnlyList<Renderer> renderers)
    {
        Sort(camera, height, renderers, LayerMask.Everything, float.NegativeInfinity);
        var lighting = SceneLighting.ForWidgets(camera);
        mGpu.Bind(1, mShadows?.Map ?? 0);
        foreach (var item in mOpaque)
            Draw(item, lighting);
        DrawOutlines(camera, lighting);
        DrawBlended(camera, lighting, height, 0, mBlended.Count);
    }

    /// <summary>Finds the objects of an orthographic camera's world that are nearer than one canvas, but not nearer than another.</summary>
    public void FindBetween(Camera camera, float canvas, float nearer, List<Renderer> found)
    {
        foreach (var renderer in mRenderers)
            if (
                camera.Layers.Has(renderer.Owner.Layer)
                && DepthOf(renderer.Owner, camera) is var depth
                && depth < canvas
                && depth >= nearer
            )
                found.Add(renderer);
    }

    /// <summary>Returns the distance of an object from the camera along the view axis.</summary>
    public static float DepthOf(SceneObject o, Camera camera) =>
        Vector3.Dot(o.Transform.Position - camera.Transform.Position, camera.Transform.Forward);

    /// <summary>With an orthographic camera, canvases only cover the objects behind them. Nearer ones are drawn after the canvases.</summary>
    private float DepthOfCanvases(Camera camera)
    {
        if (!camera.IsOrthographic)
            return float.NegativeInfinity;
        CanvasOrder.Collect(mCanvases, camera.Target == null ? null : camera);
        var farthest = float.NegativeInfinity;
        foreach (var canvas in mCanvases)
            if (ReferenceEquals(canvas.Camera, camera))
                farthest = Math.Max(farthest, DepthOf(canvas.RootCanvas.Owner, camera));
        return farthest - CanvasTolerance;
    }

    private StaticLayer LayerOf(Camera camera)
    {
        if (!mStaticLayers.TryGetValue(camera, out var layer))
            mStaticLayers[camera] = layer = new StaticLayer(mGpu);
        return layer;
    }

    private void DrawStatic(Camera camera, SceneLighting lighting, StaticLayer layer, RenderTarget worlds, int height)
    {
        // Shadows don't fall on a background of sprites.
        var map = mBackgroundCount > 0 || lighting.ShadowView == ShadowMap.None ? 0 : mShadows!.Version;
        // Only valid if no other frame has been drawn since, because that would have consumed the list of changes.
        var isNext = layer.IsValid && map == layer.ShadowVersion + 1 && mShaded.Count > 0;
        var isSame = layer.IsValid && map == layer.ShadowVersion;
        layer.ShadowVersion = map;
        if (!isSame && !isNext)
        {
            Clear(camera);
            DrawStatic(lighting, lighting.View);
            if (camera.Clear == CameraClear.Sky)
                DrawSky(lighting);
            DrawBlended(camera, lighting, height, 0, mBackgroundCount);
            layer.Store(worlds);
            return;
        }
        layer.Restore(worlds);
        if (isSame)
            return;
        // The depth buffer is already filled, so only visible surfaces are redrawn.
        var gl = mGpu.Gl;
        foreach (var patch in mShaded)
        {
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor(patch.Left, patch.Low, (uint)(patch.Right - patch.Left), (uint)(patch.High - patch.Low));
            DrawStatic(lighting, lighting.View * CropTo(patch, worlds));
            gl.Disable(EnableCap.ScissorTest);
            layer.Store(worlds, patch);
        }
    }

    /// <param name="part">View and projection of the area to draw.</param>
    private void DrawStatic(SceneLighting lighting, Matrix4x4 part)
    {
        var volume = new ViewFrustum(part);
        foreach (var item in mOpaque)
            if (IsStatic(item) && volume.Intersects(item.Cache.Box))
                Draw(item, lighting, part);
    }

    /// <summary>Finds the screen areas in which shadows have changed. Returns false if they are too large for a partial update.</summary>
    private bool FindShaded(Camera camera, SceneLighting lighting, RenderTarget worlds)
    {
        if (lighting.ShadowView == ShadowMap.None)
            return true;
        if (camera.Clear == CameraClear.Nothing || lighting.IsSunLow)
            return false;
        foreach (var changed in mShadows!.Changed)
        {
            var (box, way) = lighting.ShadowOf(changed);
            if (PatchOf(box, way, lighting.View, worlds) is not { } patch)
                return false;
            PixelRect.AddMerged(mShaded, patch);
        }
        var area = 0;
        foreach (var patch in mShaded)
            area += patch.Area;
        return area * 2 < worlds.Width * worlds.Height;
    }

    /// <summary>Returns the screen area that a box covers while it moves along a vector, or null if it reaches behind the camera.</summary>
    private static PixelRect? PatchOf(Bounds box, Vector3 way, in Matrix4x4 view, RenderTarget picture)
    {
        var min = new Vector2(float.PositiveInfinity);
        var max = new Vector2(float.NegativeInfinity);
        for (var i = 0; i < 16; i++)
        {
            var side = new Vector3((i & 1) - .5f, (i >> 1 & 1) - .5f, (i >> 2 & 1) - .5f);
            var seen = Vector4.Transform(new Vector4(box.Center + box.Size * side + way * (i >> 3), 1), view);
            if (seen.W <= 0)
                return null;
            var position = new Vector2(seen.X, seen.Y) / seen.W;
            min = Vector2.Min(min, position);
            max = Vector2.Max(max, position);
        }
        return new PixelRect(
            PixelOf(min.X, picture.Width),
            PixelOf(min.Y, picture.Height),
            PixelOf(max.X, picture.Width) + 1,
            PixelOf(max.Y, picture.Height) + 1
        );

        static int PixelOf(float place, int size) => (int)((Math.Clamp(place, -1, 1) + 1) / 2 * size);
    }

    /// <summary>Returns a matrix that enlarges part of the image to fill all of it.</summary>
    private static Matrix4x4 CropTo(PixelRect part, RenderTarget picture)
    {
        var whole = new Vector2(picture.Width, picture.Height);
        var scale = whole / new Vector2(part.Right - part.Left, part.High - part.Low);
        var center = new Vector2(part.Left + part.Right, part.Low + part.High) / whole - Vector2.One;
        var crop = Matrix4x4.CreateScale(scale.X, scale.Y, 1);
        crop.M41 = -center.X * scale.X;
        crop.M42 = -center.Y * scale.Y;
        return crop;
    }

    // Returns a hash of the appearance of all static objects, or null if something behind them moves.
    private int? HashOfStatic(Camera camera, SceneLighting lighting)
    {
        if (
            camera.Clear == CameraClear.Nothing && mHashBelow is null or 0
            || FilmPlayer.Find(camera, FilmMode.Behind) is not null
        )
            return null;
        var look = HashCode.Combine(
            camera.Clear == CameraClear.Nothing ? mHashBelow : 0,
            camera.Background,
            lighting.AppearanceHash,
            lighting.ShadowView == ShadowMap.None ? 0 : mShadows!.StaticVersion
        );
        foreach (var item in mOpaque)
        {
            if (!IsStatic(item))
                continue;
            var material = item.Material;
            var first = item.Renderer.SharedMaterials[0];
            var texture = item.Material.MainTexture;
            // A sum, because objects at the same depth may be in any order.
            look += HashCode.Combine(
                item.Renderer.Serial,
                item.Part,
                item.Cache.Version,
                material,
                material.Version,
                first?.Version,
                first?.Cloth?.Version,
                texture == null ? default : (texture.Version, texture.Repeats)
            );
        }
        return HashCode.Combine(look, StaticBackground.HashOf(mBlended, mBackgroundCount));
    }

    private static bool IsStatic(in RenderItem item) =>
        item.Cache.IsStatic
        && item.Material.ActiveShader.Kind is ShaderKind.Lit or ShaderKind.Unlit
        && item.Material.MainTexture is not CameraTexture;

    private void Clear(Camera camera)
    {
        var gl = mGpu.Gl;
        if (camera.Clear == CameraClear.Nothing)
            return;
        var color = camera.Background;
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        // Depth and stencil share one buffer, which is cleared faster as a whole.
        const ClearBufferMask Depth = ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        gl.Clear(camera.Clear == CameraClear.Color ? ClearBufferMask.ColorBufferBit | Depth : Depth);
    }

    private void Sort(Camera camera, int height, IReadOnlyList<Renderer> renderers, LayerMask layers, float nearest)
    {
        mOpaque.Clear();
        mBlended.Clear();
        var volume = camera.Frustum;
        var eye = camera.Transform.Position;
        var forward = camera.Transform.Forward;
        var metersToPixels = height / (2 * camera.HalfSize.Y);
        foreach (var renderer in renderers)
        {
            var cache = RendererCache.Of(renderer);
            if (!layers.Has(renderer.Owner.Layer) || !volume.Intersects(cache.Box))
                continue;
            if (DepthOf(renderer.Owner, camera) < nearest)
                continue;
            var depth = Vector3.Dot(cache.Box.Center - eye, forward);
            cache.ReportScreenSize(
                cache.Box.Size.Length() * metersToPixels / (camera.IsOrthographic ? 1 : Math.Max(depth, camera.Near))
            );
            // Sorted by the far end: large objects such as the ground come last, because others hide much of them.
            var end = depth + Vector3.Dot(cache.Box.Extents, Vector3.Abs(forward));
            var materials = renderer.SharedMaterials;
            var isFlat = renderer is FlatRenderer;
            for (var i = 0; i < (isFlat ? Math.Min(materials.Length, 1) : materials.Length); i++)
            {
                if (materials[i] is not { IsDestroyed: false } material)
                    continue;
                if (isFlat || material.Color.A < 1 || material.ActiveShader.Kind == ShaderKind.Hole)
                    mBlended.Add(new RenderItem(renderer, cache, material, i, depth));
                // Water comes last. It is below everything else and has the most expensive shader.
                else
                    mOpaque.Add(
                        new RenderItem(
                            renderer,
                            cache,
                            material,
                            i,
                            material.ActiveShader.Kind == ShaderKind.Water ? float.PositiveInfinity : end
                        )
                    );
            }
        }
        mOpaque.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        mBlended.Sort(
            static (a, b) =>
                a.Renderer.SortingOrder != b.Renderer.SortingOrder
                    ? a.Renderer.SortingOrder.CompareTo(b.Renderer.SortingOrder)
                : a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth)
                : a.Renderer.Serial.CompareTo(b.Renderer.Serial)
        );
    }

    /// <param name="part">View and projection of the area to draw, or null for the whole image.</param>
    private void Draw(in RenderItem item, SceneLighting lighting, Matrix4x4? part = null)
    {
        if (item.Cache.MeshOf(mGpu, item.Renderer) is not { } mesh)
            return;
        var material = item.Material;
        var texture = material.MainTexture == null ? 0 : GpuTexture.Of(mGpu, material.MainTexture);
        var isWater = material.ActiveShader.Kind == ShaderKind.Water;
        IsAnimating |= isWater;
        var isFigure = material.ActiveShader.Kind == ShaderKind.Figure;
        var program = mGpu.Program(
            "lit.vert",
            "lit.frag",
            isWater ? "WATER"
                : isFigure ? mFigureTextures.Prepare(material)
                : texture == 0 ? ""
                : "TEXTURE"
        );
        if (isWater)
            program.Set("time", (float)(Clock.Game % 3600));
        lighting.Apply(program);
        lighting.ApplyLight(program, material.ActiveShader.Kind != ShaderKind.Unlit, item.Renderer.ReceivesShadow);
        program.Set("model", item.Cache.WorldMatrix);
        program.Set("turn", item.Cache.NormalMatrix);
        program.Set("tint", SceneLighting.Linear(material.Color));
        program.Set("alpha", material.Color.A);
        // The first material contains the colors of a figure for all its parts.
        if (item.Renderer.SharedMaterials[0] is { } first)
            first.GetRegions(mRegions);
        for (var i = 0; i < mRegions.Length; i++)
            mTints[i] = SceneLighting.Linear(mRegions[i]);
        program.Set("regions", mTints);
        program.Set(
            "rim",
            material.Shader.Kind == ShaderKind.Highlight
                ? new Vector4(
                    SceneLighting.Linear(material.GetColor("_RimColor")),
                    Math.Max(material.GetFloat("_RimPower"), .01f)
                )
                : new Vector4(0, 0, 0, 1)
        );
        if (isFigure)
            mFigureTextures.Apply(program, material);
        if (texture != 0 || isFigure)
        {
            program.Set("part", new Vector4(material.MainScale, material.MainOffset.X, material.MainOffset.Y));
            mGpu.Bind(0, texture != 0 ? texture : GpuTexture.Of(mGpu, null));
        }
        mGpu.Gl.FrontFace(item.Cache.IsMirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        mesh.Draw(item.Part, item.Cache.WorldMatrix * (part ?? lighting.View));
    }

    private void DrawOutlines(Camera camera, SceneLighting lighting)
    {
        if (SceneIndex.OfType(typeof(Outline)).Count == 0)
            return;
        foreach (var item in mOpaque)
        {
            if (
                item.Renderer.Owner.GetAbove<Outline>() is not { IsActive: true } outline
                || item.Cache.MeshOf(mGpu, item.Renderer) is not { } mesh
            )
                continue;
            var program = mGpu.Program("outline.vert", "outline.frag");
            program.Set("view", lighting.View);
            program.Set("model", item.Cache.WorldMatrix);
            program.Set("turn", item.Cache.NormalMatrix);
            program.Set("width", outline.Width * 2 * camera.HalfSize.Y / Screen.Height);
            program.Set("tint", new Vector4(outline.Color.R, outline.Color.G, outline.Color.B, 1));
            mGpu.Gl.FrontFace(item.Cache.IsMirrored ? FrontFaceDirection.CW : FrontFaceDirection.Ccw);
            mesh.Draw(item.Part);
        }
    }

    private void DrawSky(SceneLighting lighting)
    {
        lighting.Apply(mGpu.Program("full.vert", "sky.frag", "BEHIND"));
        mGpu.Gl.DepthMask(false);
        mGpu.DrawFullScreen();
        mGpu.Gl.DepthMask(true);
    }

    private void DrawFilm(FilmPlayer film, string place)
    {
        var picture = GpuTexture.Of(mGpu, film.Picture);
        mGpu.Program("full.vert", "cover.frag", place).Set("tint", Vector4.One);
        mGpu.Bind(0, picture);
        mGpu.Gl.DepthMask(false);
        if (place.Length == 0)
            mGpu.Gl.Disable(EnableCap.DepthTest);
        mGpu.DrawFullScreen();
        mGpu.Gl.Enable(EnableCap.DepthTest);
        mGpu.Gl.DepthMask(true);
    }

    private void DrawBlobShadows(Camera camera, SceneLighting lighting)
    {
        const float Above = .04f;
        foreach (var component in SceneIndex.OfType(typeof(Projector)))
        {
            if (!component.IsActive || !camera.Layers.Has(component.Owner.Layer))
                continue;
            var projector = (Projector)component;
            var down = new Ray(projector.Transform.Position, -Vector3.UnitY);
            if (!PhysicsWorld.Ray(down, out var hit, BlobShadowDepth, LayerMask.Rays.Bits & ~projector.Ignored.Bits))
                continue;
            var gl = mGpu.Gl;
            var program = mGpu.Program("spot.vert", "spot.frag");
            program.Set("view", lighting.View);
            program.Set("alpha", projector.Material == null ? 1 : projector.Material.Color.A);
            program.Set(
                "model",
                Matrix4x4.CreateScale(projector.Size)
                    * Matrix4x4.CreateFromQuaternion(Maths.Look(Vector3.Cross(Vector3.UnitX, hit.Normal), hit.Normal))
                    * Matrix4x4.CreateTranslation(hit.Point + hit.Normal * Above)
            );
            gl.Enable(EnableCap.Blend);
            gl.BlendFunc(BlendingFactor.Zero, BlendingFactor.OneMinusSrcColor);
            gl.DepthMask(false);
            gl.Disable(EnableCap.CullFace);
            gl.BindVertexArray(mGpu.EmptyArray);
            gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
            gl.Enable(EnableCap.CullFace);
            gl.DepthMask(true);
            gl.Disable(EnableCap.Blend);
            mGpu.DrawCalls++;
        }
    }

    private void DrawBlended(Camera camera, SceneLighting lighting, int height, int first, int end)
    {
        if (first == end)
            return;
        var gl = mGpu.Gl;
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.DepthMask(false);
        for (var i = first; i < end; i++)
        {
            var item = mBlended[i];
            if (item.Renderer is FlatRenderer)
            {
                try
                {
                    mGeometry.Add(item.Renderer, item.Material, lighting, camera, height);
                }
                catch (Exception e)
                {
                    RendererCache.DisableFailed(item.Renderer, e);
                }
                continue;
            }
            mBatch.Flush(lighting);
            // Depth pre-pass: only the front of a fading figure is visible, and not what is inside it.
            gl.DepthMask(true);
            gl.ColorMask(false, false, false, false);
            Draw(item, lighting);
            gl.ColorMask(true, true, true, true);
            gl.DepthMask(false);
            if (item.Material.ActiveShader.Kind != ShaderKind.Hole)
                Draw(item, lighting);
        }
        mBatch.Flush(lighting);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
    }
}
