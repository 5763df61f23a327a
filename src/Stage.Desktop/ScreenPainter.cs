namespace Zidaz.Desktop;

using System.Diagnostics;
using Silk.NET.OpenGL;
using SkiaSharp;
using Texture = Zidaz.Texture;

/// <summary>Draws the screen with OpenGL: the textures of cameras, the worlds, then all canvases with Skia in the same context.</summary>
internal sealed unsafe class ScreenPainter : IPicturePainter, IDisposable
{
    private const int SkiaMemory = 64 << 20;
    private const int LetterMemory = 2 << 20;

    // Milliseconds without use after which a picture on the GPU belongs to the scene before.
    private const int SkiaRest = 400;

    private readonly Gpu mGpu;
    private readonly GRContext mSkia;
    private readonly WorldPainter mWorld;
    private readonly SoftEdges mEdges;
    private readonly CanvasModels mModels;
    private readonly FlatScreen mFlat;
    private readonly Calm mCalm;
    private readonly Action mShow;
    private readonly Stopwatch mWatch = new();
    private readonly List<Camera> mCameras = [];
    private readonly GpuTimer mTimer;
    private GpuTarget? mPlain;
    private GpuTarget? mWorlds;
    private SoftPicture? mSoft;
    private (SKSurface Surface, int Width, int Height)? mWindow;

    // What the finished picture of the worlds shows; null if there is none.
    private (int Tree, PictureArea Area)? mFinished;

    /// <param name="find">Gives the addresses of OpenGL's functions.</param>
    /// <param name="show">Brings the finished picture to the display.</param>
    public ScreenPainter(Func<string, nint> find, Action show)
    {
        mShow = show;
        mGpu = new Gpu(find);
        mTimer = new GpuTimer(mGpu);
        // Skia crashes with a loader that answers for names of another interface.
        using var functions = GRGlInterface.CreateOpenGl(name => name.StartsWith("egl") ? 0 : find(name));
        mSkia = GRContext.CreateGl(functions, new GRContextOptions { GlyphCacheTextureMaximumBytes = LetterMemory });
        mSkia.SetResourceCacheLimit(SkiaMemory);
        mWorld = new WorldPainter(mGpu);
        mEdges = new SoftEdges(mGpu);
        CanvasPainter.Models = mModels = new CanvasModels(mGpu, mWorld, mEdges, ImageOf);
        mCalm = new Calm(mGpu.IsSoftware ? 4 : 2);
        mFlat = new FlatScreen(mGpu, mModels, SurfaceOf);
        Log.Info($"OpenGL on {mGpu.Name}.");
    }

    /// <summary>There is time for a picture in this tick.</summary>
    public bool IsWaiting
    {
        get => field && (Stage.Headless || Finished is not null || mCalm.WantsPicture());
        set;
    }

    /// <summary>Nobody would notice a picture that comes late.</summary>
    public bool IsCalm => mCalm.IsCalm;

    // Water alone moves so gently that every second tick will do.
    public bool IsMoving => mIsLost || Finished is not null || mWorld.IsMoving && Clock.Tick % 2 == 0;

    private bool mIsLost = true;
    private bool mHasWorld;

    /// <summary>Where the game's picture stands in the window.</summary>
    public PictureArea Area
    {
        get;
        set
        {
            field = value;
            mIsLost = true;
        }
    }

    /// <summary>Gets the next finished picture once, before it is shown.</summary>
    public Action<Texture>? Finished { get; set; }

    /// <summary>Draw calls of the last picture.</summary>
    public int Calls { get; private set; }

    /// <summary>Drawn so far.</summary>
    public int Pictures { get; private set; }

    public void DrawScreen()
    {
        mWatch.Restart();
        var seconds = mTimer.Begin();
        var isWanted = mIsLost || Finished is not null;
        mIsLost = false;
        if (!isWanted && !Stage.Headless && !mCalm.WantsWorlds && mFinished == (Stage.TreeVersion, Area))
        {
            mGpu.Calls = 0;
            PaintScreen(null, Area, hasNewWorlds: false);
        }
        else if (!PaintAll(isWanted))
        {
            mTimer.End();
            return;
        }
        if (DebugLines.Waiting.Count > 0)
            Picture.Change();
        DebugLines.Waiting.Clear();
        if (Finished is { } finished)
        {
            Finished = null;
            finished(ReadFrame(0, Area));
        }
        Calls = mGpu.Calls;
        Pictures++;
        Phases.End("picture, own side");
        mTimer.End();
        // A real GPU works on while the game goes on, so it is timed by itself.
        if (mGpu.IsSoftware)
            mGpu.Gl.Finish();
        Quality.PictureRate = (float)Math.Min(60, 1 / Math.Max(Math.Max(mWatch.Elapsed.TotalSeconds, seconds), .001));
        Phases.End("picture, GPU");
        mShow();
    }

    /// <summary>False if the window shows the same picture already.</summary>
    private bool PaintAll(bool isWanted)
    {
        Begin();
        var isScreenSeen = mCameras.Exists(static camera => camera.Target == null);
        // Others may draw while they hear of a picture, which finds the cameras anew.
        for (var i = 0; i < mCameras.Count; i++)
            if (mCameras[i].Target != null)
                PaintTexture(mCameras[i], hasShadows: !isScreenSeen);
        return PaintWindow(isWanted);
    }

    public void Draw(Camera camera)
    {
        Begin();
        if (camera.Target != null)
            PaintTexture(camera, hasShadows: true);
        else
            PaintScreen(null, Area);
    }

    public void Cover(Camera camera, Material material)
    {
        var gl = mGpu.Gl;
        var texture = GpuTexture.Of(mGpu, material.MainTexture);
        mGpu.BeginWorld();
        gl.Disable(EnableCap.DepthTest);
        gl.Enable(EnableCap.Blend);
        var program = mGpu.Program("full.vert", "cover.frag");
        mGpu.Bind(0, texture);
        if (material.Look.Kind == ShaderKind.Alpha)
        {
            gl.BlendFunc(BlendingFactor.Zero, BlendingFactor.SrcAlpha);
            program.Set("tint", new Vector4(1, 1, 1, material.GetFloat("_Alpha")));
        }
        else if (material.Look.Kind == ShaderKind.Flash)
        {
            // Twice the product of both, so up to twice as bright.
            gl.BlendFunc(BlendingFactor.DstColor, BlendingFactor.SrcColor);
            mGpu.Bind(0, GpuTexture.Of(mGpu, null));
            program.Set("tint", new Vector4(new Vector3(Math.Clamp(material.GetFloat("_Brightness"), 0, 2)), .5f));
        }
        else
        {
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
            program.Set("tint", new Vector4(material.Color.R, material.Color.G, material.Color.B, material.Color.A));
        }
        mGpu.DrawFull();
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.DepthTest);
    }

    public Texture Capture()
    {
        Begin();
        mPlain ??= new GpuTarget(mGpu, Screen.Width, Screen.Height);
        var area = new PictureArea(0, 0, Screen.Width, Screen.Height);
        PaintScreen(mPlain, area);
        return ReadFrame(mPlain.Frame, area);
    }

    public SKImage GetImage(CameraTexture texture) => ImageOf(GpuTarget.Of(mGpu, texture));

    /// <summary>Skia's view of a picture on the GPU; it expects what OpenGL was told since to be undone.</summary>
    private SKImage ImageOf(GpuTarget target)
    {
        const uint Texture2D = 0x0DE1;
        const uint Rgba8 = 0x8058;
        mSkia.ResetContext();
        return target.Image ??= mGpu.Hold(
            SKImage.FromTexture(
                mSkia,
                new GRBackendTexture(
                    target.Width,
                    target.Height,
                    false,
                    new GRGlTextureInfo(Texture2D, target.Texture, Rgba8)
                ),
                GRSurfaceOrigin.BottomLeft,
                SKColorType.Rgba8888,
                SKAlphaType.Premul
            )
        );
    }

    public void Read(CameraTexture texture, Span<Color32> pixels)
    {
        var target = GpuTarget.Of(mGpu, texture);
        Read(target.Frame, new PictureArea(0, 0, target.Width, target.Height), pixels);
    }

    public void Forget() => mIsLost = true;

    /// <summary>Gives back what only the scene before needed; the next picture takes what it needs itself.</summary>
    public void FreeMemory()
    {
        if (!mHasWorld)
        {
            mWorlds?.Dispose();
            mWorlds = null;
            mSoft?.Dispose();
            mSoft = null;
            mWorld.FreeShadows();
        }
        mWorld.FreeLayers();
        mPlain?.Dispose();
        mPlain = null;
        mModels.FreeTargets();
        StillAtlas.Clear();
        mGpu.FreeLost();
        mSkia.ResetContext();
        mSkia.PurgeUnusedResources(SkiaRest);
        mSkia.PurgeUnlockedResources(scratchResourcesOnly: true);
        SKGraphics.PurgeResourceCache();
    }

    public void Dispose()
    {
        CanvasPainter.Models = null;
        mWindow?.Surface.Dispose();
        mGpu.LetAllGo();
        mSkia.Dispose();
        mGpu.IsClosed = true;
    }

    private void Begin()
    {
        mGpu.Calls = 0;
        mGpu.FreeLost();
        mWorld.Gather();
        mCameras.Clear();
        foreach (var camera in SceneIndex.OfKind(typeof(Camera)))
            if (camera.IsActive)
                mCameras.Add((Camera)camera);
        mCameras.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Serial.CompareTo(b.Serial));
    }

    private void PaintTexture(Camera camera, bool hasShadows)
    {
        var target = GpuTarget.Of(mGpu, camera.Target!);
        mWorld.Paint(camera, target.Height, hasShadows, target.Bind);
        target.Finish();
        var scale = target.Height / (float)Screen.Height;
        var surface = SurfaceOf(target);
        mModels.Begin(new PictureArea(0, 0, target.Width, target.Height), 0);
        using (new SKAutoCanvasRestore(surface.Canvas))
        {
            surface.Canvas.Scale(target.Width / (Screen.Width * scale), 1);
            CanvasPainter.Paint(surface.Canvas, scale, camera);
        }
        surface.Flush();
        BindFrame(target.Frame, new PictureArea(0, 0, target.Width, target.Height));
        camera.TellDrawn();
    }

    /// <summary>False if it shows the same picture already, unless that is wanted again.</summary>
    private bool PaintWindow(bool isWanted)
    {
        if (FindPlainBackground() is not { } background)
        {
            mFlat.Forget();
            PaintScreen(null, Area);
            return true;
        }
        mHasWorld = false;
        mFinished = null;
        if (!mFlat.Paint(Area, background, isWanted || Stage.Headless || mCalm.WantsWorlds) && !isWanted)
            return false;
        mFlat.Show(Area, isWanted);
        return true;
    }

    /// <summary>What lies behind the canvases, if that is nothing but a colour.</summary>
    private SKColor? FindPlainBackground()
    {
        var color = SKColors.Black;
        if (DeveloperView.IsShown)
            return null;
        if (CanvasOrder.HidesWorlds)
            return color;
        foreach (var camera in mCameras)
        {
            if (camera.Target != null)
                continue;
            if (
                camera.Clear == CameraClear.Sky
                || mWorld.HasWork(camera)
                || FilmPlayer.Find(camera, FilmMode.Behind) is not null
                || FilmPlayer.Find(camera, FilmMode.Before) is not null
            )
                return null;
            foreach (var component in camera.Owner.Components)
                if (TypeFacts.Of(component.GetType()).HasCameraDrawn)
                    return null;
            if (camera.Clear == CameraClear.Color)
                color = new SKColor((camera.Background * camera.Background.A).WithAlpha(1).ToArgb());
        }
        return color;
    }

    /// <param name="target">The window without one.</param>
    /// <param name="hasNewWorlds">False if only widgets have moved since the last picture.</param>
    private void PaintScreen(GpuTarget? target, PictureArea area, bool hasNewWorlds = true)
    {
        var gl = mGpu.Gl;
        var frame = target?.Frame ?? 0;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.Disable(EnableCap.ScissorTest);
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        if (!CanvasOrder.HidesWorlds)
        {
            if (hasNewWorlds)
                PaintWorlds(frame, area);
            if (mFinished is not null)
                ShowWorlds(frame, area);
        }

        var surface = target is null
            ? SurfaceOfWindow(area.Width + area.Left * 2, area.Height + area.Low * 2)
            : SurfaceOf(target);
        // A picture that fails must not move the next one.
        using (new SKAutoCanvasRestore(surface.Canvas))
        {
            surface.Canvas.Translate(area.Left, area.Low);
            mModels.Begin(area, area.Low);
            surface.Canvas.ClipRect(new SKRect(0, 0, area.Width, area.Height));
            CanvasPainter.Paint(surface.Canvas, area.Scale);
        }
        surface.Flush();
    }

    /// <summary>In a target of their own if their edges are to be smooth or their resolution is another, else straight into the frame.</summary>
    private void PaintWorlds(uint frame, PictureArea area)
    {
        var (width, height) = SizeOfWorlds(area);
        var first = FindFirstWithWork();
        mHasWorld = first is not null;
        var isSmooth = Quality.HasSmoothEdges && first is not null;
        // Without a real GPU a target of its own is what lets the still things of a world be copied.
        var isDirect = !isSmooth && width == area.Width && !(mGpu.IsSoftware && mHasWorld);
        var samples = isSmooth && !mGpu.IsSoftware ? 4 : 1;
        if (
            !isDirect
            && (mWorlds is null || (mWorlds.Width, mWorlds.Height, mWorlds.Samples) != (width, height, samples))
        )
        {
            mWorlds?.Dispose();
            mWorlds = new GpuTarget(mGpu, width, height, samples);
        }
        // As long as nobody touches a window's depths, they take no memory.
        if (isDirect)
            mGpu.Gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
        for (var i = 0; i < mCameras.Count; i++)
        {
            var camera = mCameras[i];
            if (camera.Target != null)
                continue;
            var hasShadows = ReferenceEquals(camera, first);
            if (isDirect)
                mWorld.Paint(camera, area.Height, hasShadows, () => BindFrame(frame, area));
            else
                mWorld.Paint(camera, height, hasShadows, mWorlds!.Bind, mGpu.IsSoftware ? mWorlds : null);
            camera.TellDrawn();
        }
        mFinished = isDirect ? null : (Stage.TreeVersion, area);
        if (isDirect)
            return;
        mWorlds!.Finish();
        if (!mGpu.IsSoftware)
            return;
        if (mSoft is null || (mSoft.Width, mSoft.Height) != (width, height))
        {
            mSoft?.Dispose();
            mSoft = new SoftPicture(mGpu, width, height);
        }
        mSoft.Take(mWorlds, mEdges, isSmooth);
    }

    /// <summary>Brings their finished picture to the frame.</summary>
    private void ShowWorlds(uint frame, PictureArea area)
    {
        if (mGpu.IsSoftware)
        {
            mSoft!.Show(frame, area);
            return;
        }
        BindFrame(frame, area);
        mGpu.Program("full.vert", "cover.frag").Set("tint", Vector4.One);
        mGpu.Bind(0, mWorlds!.Texture);
        mGpu.Gl.Disable(EnableCap.DepthTest);
        mGpu.DrawFull();
    }

    private Camera? FindFirstWithWork()
    {
        foreach (var camera in mCameras)
            if (camera.Target == null && mWorld.HasWork(camera))
                return camera;
        return null;
    }

    private void BindFrame(uint frame, PictureArea area)
    {
        mGpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        mGpu.Gl.Viewport(area.Left, area.Low, (uint)area.Width, (uint)area.Height);
    }

    /// <summary>Without a real GPU a large window gets no more of a world than a small one.</summary>
    private (int Width, int Height) SizeOfWorlds(PictureArea area)
    {
        var part = Quality.Resolution * (mGpu.IsSoftware ? Math.Min(1, Screen.Height / (float)area.Height) : 1);
        return part == 1 ? (area.Width, area.Height) : ((int)(area.Width * part), (int)(area.Height * part));
    }

    private SKSurface SurfaceOf(GpuTarget target)
    {
        mSkia.ResetContext();
        return target.Surface ??= mGpu.Hold(
            MakeSurface(target.Frame, target.Width, target.Height, hasStencil: target.Samples == 1)
        );
    }

    private SKSurface SurfaceOfWindow(int width, int height)
    {
        mSkia.ResetContext();
        if (mWindow is var (known, w, h) && (w, h) == (width, height))
            return known;
        mWindow?.Surface.Dispose();
        var surface = MakeSurface(0, width, height, hasStencil: true);
        mWindow = (surface, width, height);
        return surface;
    }

    private SKSurface MakeSurface(uint frame, int width, int height, bool hasStencil)
    {
        using var target = new GRBackendRenderTarget(
            width,
            height,
            0,
            hasStencil ? 8 : 0,
            new GRGlFramebufferInfo(frame, 0x8058)
        );
        return SKSurface.Create(mSkia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    private Texture ReadFrame(uint frame, PictureArea area)
    {
        var texture = new Texture(area.Width, area.Height) { Name = "Screen" };
        Read(frame, area, texture.Pixels);
        foreach (ref var pixel in texture.Pixels)
            pixel.A = 255;
        texture.Apply();
        return texture;
    }

    private void Read(uint frame, PictureArea area, Span<Color32> pixels)
    {
        mGpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        mGpu.Gl.PixelStore(PixelStoreParameter.PackAlignment, 4);
        mGpu.Gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        fixed (Color32* data = pixels)
            mGpu.Gl.ReadPixels(
                area.Left,
                area.Low,
                (uint)area.Width,
                (uint)area.Height,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                data
            );
        foreach (ref var pixel in pixels)
        {
            if (pixel.A is 0 or 255)
                continue;
            pixel = new Color32(
                (byte)Math.Min(pixel.R * 255 / pixel.A, 255),
                (byte)Math.Min(pixel.G * 255 / pixel.A, 255),
                (byte)Math.Min(pixel.B * 255 / pixel.A, 255),
                pixel.A
            );
        }
    }
}
