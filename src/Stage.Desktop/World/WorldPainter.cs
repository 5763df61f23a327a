namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>Renders the 3D world of a camera into the bound target: opaque objects, sky, blob shadows, and finally blended objects.</summary>
internal sealed class WorldPainter
{
    /// <summary>Maximum distance from a canvas at which an object counts as being on it.</summary>
    public const float Touching = .01f;

    /// <summary>Maximum distance in metres between a projector and its blob shadow.</summary>
    public const float SpotDepth = 20;

    private readonly Gpu mGpu;
    private readonly FlatBatch mBatch;
    private readonly FlatShapes mShapes;
    private readonly FigureLook mFigures;
    private readonly List<Renderer> mRenderers = [];
    private readonly List<WorldItem> mSolid = [];
    private readonly List<WorldItem> mBlended = [];
    private readonly List<Canvas> mCanvases = [];
    private readonly Color[] mRegions = new Color[9];
    private readonly Vector3[] mTints = new Vector3[9];
    private readonly Dictionary<Camera, StillLayer> mLayers = [];
    private readonly List<Patch> mShaded = [];
    private SunShadows? mShadows;
    private int mPicture;

    // Number of blended objects that belong to the static background.
    private int mGround;

    // Hash of what the previous cameras have drawn in this frame, or null if any of it moves.
    private int? mBelow;

    public WorldPainter(Gpu gpu)
    {
        mGpu = gpu;
        mBatch = new FlatBatch(gpu);
        mShapes = new FlatShapes(mBatch);
        mFigures = new FigureLook(gpu);
    }

    /// <summary>True if the last frame contained something that moves by itself, such as water.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>Collects the renderers and updates their cached data. Call it once per frame, before the cameras are drawn.</summary>
    public void Gather()
    {
        mPicture++;
        IsMoving = false;
        mBelow = 0;
        mRenderers.Clear();
        foreach (var component in SceneIndex.OfKind(typeof(Renderer)))
        {
            var renderer = (Renderer)component;
            if (!renderer.IsActive)
                continue;
            var standing = Standing.Of(renderer);
            if (standing.CanvasOf(renderer) is not null)
                continue;
            standing.Refresh(renderer, mPicture);
            mRenderers.Add(renderer);
        }
    }

    /// <summary>True if the camera sees anything except its background. Blob shadows don't count, as they only appear on objects.</summary>
    public bool HasWork(Camera camera)
    {
        Sort(camera, Screen.Height, mRenderers, camera.Layers, float.NegativeInfinity);
        return mSolid.Count + mBlended.Count > 0;
    }

    /// <summary>Draws the world as one camera sees it.</summary>
    /// <param name="hasShadows">True for the one camera per frame that has shadows, because the shadow map covers the area in front of it.</param>
    /// <param name="bind">Binds the target.</param>
    /// <param name="worlds">The target, if it can be copied to cache static objects.</param>
    public void Paint(Camera camera, int height, bool hasShadows, Action bind, GpuTarget? worlds = null)
    {
        var scenery = Scenery.Of(camera, height);
        Sort(camera, height, mRenderers, camera.Layers, DepthOfCanvases(camera));
        if (hasShadows && scenery.Light is { HasShadows: true })
            scenery.ShadowView = (mShadows ??= new SunShadows(mGpu)).Draw(scenery, camera, mRenderers);
        bind();
        mGpu.BeginWorld();
        mGpu.Bind(1, mShadows?.Map ?? 0);
        mGround =
            worlds is null || mSolid.Exists(static item => IsStill(item))
                ? 0
                : FlatGround.Count(camera, mSolid, mBlended);
        mShaded.Clear();
        var isCopied = worlds is not null && (mGround > 0 || FindShaded(camera, scenery, worlds));
        var look = isCopied ? LookOfStill(camera, scenery) : null;
        if (look is { } known && LayerOf(camera) is var layer && layer.Follow(known))
        {
            DrawStill(camera, scenery, layer, worlds!, height);
            var calls = mGpu.Calls;
            foreach (var item in mSolid)
                if (!IsStill(item))
                    Draw(item, scenery);
            DrawRest(camera, scenery, height, mGround);
            mBelow = mGpu.Calls == calls ? known : null;
            return;
        }
        mBelow = null;
        Clear(camera);
        foreach (var item in mSolid)
            Draw(item, scenery);
        if (FilmPlayer.Find(camera, FilmMode.Behind) is { } behind)
            DrawFilm(behind, "BEHIND");
        else if (camera.Clear == CameraClear.Sky)
            DrawSky(scenery);
        DrawRest(camera, scenery, height);
    }

    // Draws what comes after the opaque objects: outlines, blob shadows, blended objects, films and debug lines.
    private void DrawRest(Camera camera, Scenery scenery, int height, int firstBlended = 0)
    {
        DrawOutlines(camera, scenery);
        DrawSpots(camera, scenery);
        DrawBlended(camera, scenery, height, firstBlended, mBlended.Count);
        if (FilmPlayer.Find(camera, FilmMode.Before) is { } before)
            DrawFilm(before, "");
        if (camera.Target != null || DebugLines.Waiting.Count == 0)
            return;
        foreach (var (from, to, color) in DebugLines.Waiting)
            mShapes.Add(from, to, color, scenery, camera, height);
        mBatch.Flush(scenery);
    }

    /// <summary>Frees the shadow map. The next frame with shadows creates a new one.</summary>
    public void FreeShadows()
    {
        mShadows?.Dispose();
        mShadows = null;
    }

    /// <summary>Frees the cached images of static objects, which will be drawn again.</summary>
    public void FreeLayers()
    {
        foreach (var layer in mLayers.Values)
            layer.Dispose();
        mLayers.Clear();
    }

    /// <summary>Updates the cached data of renderers that are drawn between widgets.</summary>
    public void Refresh(IReadOnlyList<Renderer> renderers)
    {
        foreach (var renderer in renderers)
            Standing.Of(renderer).Refresh(renderer, mPicture);
    }

    /// <summary>Draws chosen renderers into the bound target, without sky, shadows and fog.</summary>
    public void PaintAlone(Camera camera, int height, IReadOnlyList<Renderer> renderers)
    {
        Sort(camera, height, renderers, LayerMask.Everything, float.NegativeInfinity);
        var scenery = Scenery.OfWidgets(camera);
        mGpu.Bind(1, mShadows?.Map ?? 0);
        foreach (var item in mSolid)
            Draw(item, scenery);
        DrawOutlines(camera, scenery);
        DrawBlended(camera, scenery, height, 0, mBlended.Count);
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
        return farthest - Touching;
    }

    private StillLayer LayerOf(Camera camera)
    {
        if (!mLayers.TryGetValue(camera, out var layer))
            mLayers[camera] = layer = new StillLayer(mGpu);
        return layer;
    }

    private void DrawStill(Camera camera, Scenery scenery, StillLayer layer, GpuTarget worlds, int height)
    {
        // Shadows don't fall on a background of sprites.
        var map = mGround > 0 || scenery.ShadowView == SunShadows.None ? 0 : mShadows!.Version;
        // Only valid if no other frame has been drawn since, because that would have consumed the list of changes.
        var isNext = layer.IsKept && map == layer.Shadows + 1 && mShaded.Count > 0;
        var isSame = layer.IsKept && map == layer.Shadows;
        layer.Shadows = map;
        if (!isSame && !isNext)
        {
            Clear(camera);
            DrawStill(scenery, scenery.View);
            if (camera.Clear == CameraClear.Sky)
                DrawSky(scenery);
            DrawBlended(camera, scenery, height, 0, mGround);
            layer.Keep(worlds);
            return;
        }
        layer.Show(worlds);
        if (isSame)
            return;
        // The depth buffer is already filled, so only visible surfaces are redrawn.
        var gl = mGpu.Gl;
        foreach (var patch in mShaded)
        {
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor(patch.Left, patch.Low, (uint)(patch.Right - patch.Left), (uint)(patch.High - patch.Low));
            DrawStill(scenery, scenery.View * CropTo(patch, worlds));
            gl.Disable(EnableCap.ScissorTest);
            layer.Keep(worlds, patch);
        }
    }

    /// <param name="part">View and projection of the area to draw.</param>
    private void DrawStill(Scenery scenery, Matrix4x4 part)
    {
        var volume = new ViewVolume(part);
        foreach (var item in mSolid)
            if (IsStill(item) && volume.Reaches(item.Standing.Box))
                Draw(item, scenery, part);
    }

    /// <summary>Finds the screen areas in which shadows have changed. Returns false if they are too large for a partial update.</summary>
    private bool FindShaded(Camera camera, Scenery scenery, GpuTarget worlds)
    {
        if (scenery.ShadowView == SunShadows.None)
            return true;
        if (camera.Clear == CameraClear.Nothing || scenery.IsSunLow)
            return false;
        foreach (var changed in mShadows!.Changed)
        {
            var (box, way) = scenery.ShadowOf(changed);
            if (PatchOf(box, way, scenery.View, worlds) is not { } patch)
                return false;
            Patch.Join(mShaded, patch);
        }
        var area = 0;
        foreach (var patch in mShaded)
            area += patch.Area;
        return area * 2 < worlds.Width * worlds.Height;
    }

    /// <summary>Returns the screen area that a box covers while it moves along a vector, or null if it reaches behind the camera.</summary>
    private static Patch? PatchOf(Bounds box, Vector3 way, in Matrix4x4 view, GpuTarget picture)
    {
        var min = new Vector2(float.PositiveInfinity);
        var max = new Vector2(float.NegativeInfinity);
        for (var i = 0; i < 16; i++)
        {
            var side = new Vector3((i & 1) - .5f, (i >> 1 & 1) - .5f, (i >> 2 & 1) - .5f);
            var seen = Vector4.Transform(new Vector4(box.Center + box.Size * side + way * (i >> 3), 1), view);
            if (seen.W <= 0)
                return null;
            var place = new Vector2(seen.X, seen.Y) / seen.W;
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
        }
        return new Patch(
            PixelOf(min.X, picture.Width),
            PixelOf(min.Y, picture.Height),
            PixelOf(max.X, picture.Width) + 1,
            PixelOf(max.Y, picture.Height) + 1
        );

        static int PixelOf(float place, int size) => (int)((Math.Clamp(place, -1, 1) + 1) / 2 * size);
    }

    /// <summary>Returns a matrix that enlarges part of the image to fill all of it.</summary>
    private static Matrix4x4 CropTo(Patch part, GpuTarget picture)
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
    private int? LookOfStill(Camera camera, Scenery scenery)
    {
        if (
            camera.Clear == CameraClear.Nothing && mBelow is null or 0
            || FilmPlayer.Find(camera, FilmMode.Behind) is not null
        )
            return null;
        var look = HashCode.Combine(
            camera.Clear == CameraClear.Nothing ? mBelow : 0,
            camera.Background,
            scenery.Look,
            scenery.ShadowView == SunShadows.None ? 0 : mShadows!.StillVersion
        );
        foreach (var item in mSolid)
        {
            if (!IsStill(item))
                continue;
            var material = item.Material;
            var first = item.Renderer.SharedMaterials[0];
            var texture = item.Material.MainTexture;
            // A sum, because objects at the same depth may be in any order.
            look += HashCode.Combine(
                item.Renderer.Serial,
                item.Part,
                item.Standing.Moves,
                material,
                material.Version,
                first?.Version,
                first?.Cloth?.Version,
                texture == null ? default : (texture.Version, texture.Repeats)
            );
        }
        return HashCode.Combine(look, FlatGround.LookOf(mBlended, mGround));
    }

    private static bool IsStill(in WorldItem item) =>
        item.Standing.IsStill
        && item.Material.Look.Kind is ShaderKind.Lit or ShaderKind.Unlit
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
        mSolid.Clear();
        mBlended.Clear();
        var volume = camera.Volume;
        var eye = camera.Transform.Position;
        var forward = camera.Transform.Forward;
        var metre = height / (2 * camera.HalfSize.Y);
        foreach (var renderer in renderers)
        {
            var standing = Standing.Of(renderer);
            if (!layers.Has(renderer.Owner.Layer) || !volume.Reaches(standing.Box))
                continue;
            if (DepthOf(renderer.Owner, camera) < nearest)
                continue;
            var depth = Vector3.Dot(standing.Box.Center - eye, forward);
            standing.Appear(
                standing.Box.Size.Length() * metre / (camera.IsOrthographic ? 1 : Math.Max(depth, camera.Near))
            );
            // Sorted by the far end: large objects such as the ground come last, because others hide much of them.
            var end = depth + Vector3.Dot(standing.Box.Extents, Vector3.Abs(forward));
            var materials = renderer.SharedMaterials;
            var isFlat = renderer is FlatRenderer;
            for (var i = 0; i < (isFlat ? Math.Min(materials.Length, 1) : materials.Length); i++)
            {
                if (materials[i] is not { IsDestroyed: false } material)
                    continue;
                if (isFlat || material.Color.A < 1 || material.Look.Kind == ShaderKind.Hole)
                    mBlended.Add(new WorldItem(renderer, standing, material, i, depth));
                // Water comes last. It is below everything else and has the most expensive shader.
                else
                    mSolid.Add(
                        new WorldItem(
                            renderer,
                            standing,
                            material,
                            i,
                            material.Look.Kind == ShaderKind.Water ? float.PositiveInfinity : end
                        )
                    );
            }
        }
        mSolid.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        mBlended.Sort(
            static (a, b) =>
                a.Renderer.SortingOrder != b.Renderer.SortingOrder
                    ? a.Renderer.SortingOrder.CompareTo(b.Renderer.SortingOrder)
                : a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth)
                : a.Renderer.Serial.CompareTo(b.Renderer.Serial)
        );
    }

    /// <param name="part">View and projection of the area to draw, or null for the whole image.</param>
    private void Draw(in WorldItem item, Scenery scenery, Matrix4x4? part = null)
    {
        if (item.Standing.MeshOf(mGpu, item.Renderer) is not { } mesh)
            return;
        var material = item.Material;
        var texture = material.MainTexture == null ? 0 : GpuTexture.Of(mGpu, material.MainTexture);
        var isWater = material.Look.Kind == ShaderKind.Water;
        IsMoving |= isWater;
        var isFigure = material.Look.Kind == ShaderKind.Figure;
        var program = mGpu.Program(
            "lit.vert",
            "lit.frag",
            isWater ? "WATER"
                : isFigure ? mFigures.Prepare(material)
                : texture == 0 ? ""
                : "TEXTURE"
        );
        if (isWater)
            program.Set("time", (float)(Clock.Game % 3600));
        scenery.Apply(program);
        scenery.ApplyLight(program, material.Look.Kind != ShaderKind.Unlit, item.Renderer.ReceivesShadow);
        program.Set("model", item.Standing.Place);
        program.Set("turn", item.Standing.Turn);
        program.Set("tint", Scenery.Linear(material.Color));
        program.Set("alpha", material.Color.A);
        // The first material contains the colours of a figure for all its parts.
        if (item.Renderer.SharedMaterials[0] is { } first)
            first.GetRegions(mRegions);
        for (var i = 0; i < mRegions.Length; i++)
            mTints[i] = Scenery.Linear(mRegions[i]);
        program.Set("regions", mTints);
        program.Set(
            "rim",
            material.Shader.Kind == ShaderKind.Highlight
                ? new Vector4(
                    Scenery.Linear(material.GetColor("_RimColor")),
                    Math.Max(material.GetFloat("_RimPower"), .01f)
                )
                : new Vector4(0, 0, 0, 1)
        );
        if (isFigure)
            mFigures.Apply(program, material);
        if (texture != 0 || isFigure)
        {
            program.Set("part", new Vector4(material.MainScale, material.MainOffset.X, material.MainOffset.Y));
            mGpu.Bind(0, texture != 0 ? texture : GpuTexture.Of(mGpu, null));
        }
        mGpu.Gl.FrontFace(item.Standing.IsMirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        mesh.Draw(item.Part, item.Standing.Place * (part ?? scenery.View));
    }

    private void DrawOutlines(Camera camera, Scenery scenery)
    {
        if (SceneIndex.OfKind(typeof(Outline)).Count == 0)
            return;
        foreach (var item in mSolid)
        {
            if (
                item.Renderer.Owner.GetAbove<Outline>() is not { IsActive: true } outline
                || item.Standing.MeshOf(mGpu, item.Renderer) is not { } mesh
            )
                continue;
            var program = mGpu.Program("outline.vert", "outline.frag");
            program.Set("view", scenery.View);
            program.Set("model", item.Standing.Place);
            program.Set("turn", item.Standing.Turn);
            program.Set("width", outline.Width * 2 * camera.HalfSize.Y / Screen.Height);
            program.Set("tint", new Vector4(outline.Color.R, outline.Color.G, outline.Color.B, 1));
            mGpu.Gl.FrontFace(item.Standing.IsMirrored ? FrontFaceDirection.CW : FrontFaceDirection.Ccw);
            mesh.Draw(item.Part);
        }
    }

    private void DrawSky(Scenery scenery)
    {
        scenery.Apply(mGpu.Program("full.vert", "sky.frag", "BEHIND"));
        mGpu.Gl.DepthMask(false);
        mGpu.DrawFull();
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
        mGpu.DrawFull();
        mGpu.Gl.Enable(EnableCap.DepthTest);
        mGpu.Gl.DepthMask(true);
    }

    private void DrawSpots(Camera camera, Scenery scenery)
    {
        const float Above = .04f;
        foreach (var component in SceneIndex.OfKind(typeof(Projector)))
        {
            if (!component.IsActive || !camera.Layers.Has(component.Owner.Layer))
                continue;
            var projector = (Projector)component;
            var down = new Ray(projector.Transform.Position, -Vector3.UnitY);
            if (!PhysicsWorld.Ray(down, out var hit, SpotDepth, LayerMask.Rays.Bits & ~projector.Ignored.Bits))
                continue;
            var gl = mGpu.Gl;
            var program = mGpu.Program("spot.vert", "spot.frag");
            program.Set("view", scenery.View);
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
            mGpu.Calls++;
        }
    }

    private void DrawBlended(Camera camera, Scenery scenery, int height, int first, int end)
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
                    mShapes.Add(item.Renderer, item.Material, scenery, camera, height);
                }
                catch (Exception e)
                {
                    Standing.GiveUp(item.Renderer, e);
                }
                continue;
            }
            mBatch.Flush(scenery);
            // Depth pre-pass: only the front of a fading figure is visible, and not what is inside it.
            gl.DepthMask(true);
            gl.ColorMask(false, false, false, false);
            Draw(item, scenery);
            gl.ColorMask(true, true, true, true);
            gl.DepthMask(false);
            if (item.Material.Look.Kind != ShaderKind.Hole)
                Draw(item, scenery);
        }
        mBatch.Flush(scenery);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
    }
}
