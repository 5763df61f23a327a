namespace Zidaz.Desktop;

using System.Diagnostics;
using Silk.NET.OpenGL;
using SkiaSharp;
using Texture = Zidaz.Texture;

/// <summary>OpenGL renderer for the window: draws the textures of cameras, the 3D worlds, and then all canvases with Skia.</summary>
internal sealed unsafe class ScreenPainter : IScreenPainter, IDisposable
{
    private const int SkiaMemory = 64 << 20;
    private const int GlyphCacheMemory = 2 << 20;

    // Milliseconds after which an unused image on the GPU is assumed to belong to the previous scene.
    private const int SkiaIdleTime = 400;

    private readonly Gpu mGpu;
    private readonly GRContext mSkia;
    private readonly WorldPainter mWorld;
    private readonly SoftwareAntiAliasing mEdges;
    private readonly CanvasModelPainter mModels;
    private readonly FlatScreenPainter mFlatScreen;
    private readonly FrameThrottle mThrottle;
    private readonly Action mPresent;
    private readonly Stopwatch mWatch = new();
    private readonly List<Camera> mCameras = [];
    private readonly GpuTimer mTimer;
    private RenderTarget? mCaptureTarget;
    private RenderTarget? mWorldTarget;
    private SoftwareFrame? mSoftwareFrame;
    private (SKSurface Surface, int Width, int Height)? mWindow;

    // State that the cached image of the 3D worlds was drawn for, or null if there is none.
    private (int Tree, Viewport Area)? mFinished;

    /// <param name="find">Returns the address of an OpenGL function.</param>
    /// <param name="show">Presents the finished frame on the display (buffer swap).</param>
    public ScreenPainter(Func<string, nint> find, Action show)
    {
        mPresent = show;
        mGpu = new Gpu(find);
        mTimer = new GpuTimer(mGpu);
        // Skia crashes if the loader also returns functions for EGL names.
        using var functions = GRGlInterface.CreateOpenGl(name => name.StartsWith("egl") ? 0 : find(name));
        mSkia = GRContext.CreateGl(
            functions,
            new GRContextOptions { GlyphCacheTextureMaximumBytes = GlyphCacheMemory }
        );
        mSkia.SetResourceCacheLimit(SkiaMemory);
        mWorld = new WorldPainter(mGpu);
        mEdges = new SoftwareAntiAliasing(mGpu);
        CanvasPainter.Models = mModels = new CanvasModelPainter(mGpu, mWorld, mEdges, ImageOf);
        mThrottle = new FrameThrottle(mGpu.IsSoftware ? 4 : 2);
        mFlatScreen = new FlatScreenPainter(mGpu, mModels, SurfaceOf);
        Log.Info($"OpenGL on {mGpu.Name}.");
    }

    /// <summary>True if a frame can be drawn in this tick.</summary>
    public bool IsReady
    {
        get => field && (Stage.Headless || Finished is not null || mThrottle.ShouldDrawFrame());
        set;
    }

    /// <summary>True while the player is using this window, which gets more frames than one in the background.</summary>
    public bool HasFocus
    {
        set => mThrottle.HasFocus = value;
    }

    /// <summary>True if a delayed frame wouldn't be noticed.</summary>
    public bool IsIdle => mThrottle.IsIdle;

    // Water moves slowly, so redrawing it in every second tick is sufficient.
    public bool IsAnimating => mNeedsRedraw || Finished is not null || mWorld.IsAnimating && Clock.Tick % 2 == 0;

    private bool mNeedsRedraw = true;
    private bool mHasWorld;

    /// <summary>Area of the window that shows the game.</summary>
    public Viewport Viewport
    {
        get;
        set
        {
            field = value;
            mNeedsRedraw = true;
        }
    }

    /// <summary>Receives a copy of the next finished frame, once, before it is displayed.</summary>
    public Action<Texture>? Finished { get; set; }

    /// <summary>Number of draw calls in the last frame.</summary>
    public int DrawCalls { get; private set; }

    /// <summary>Number of frames drawn so far.</summary>
    public int FrameCount { get; private set; }

    public void DrawScreen()
    {
        mWatch.Restart();
        var seconds = mTimer.Begin();
        var isWanted = mNeedsRedraw || Finished is not null;
        mNeedsRedraw = false;
        var isDue = mCameras.Exists(static camera => camera.Target != null)
            ? mThrottle.ShouldDrawModels
            : mThrottle.ShouldDrawWorlds;
        var isReused = !isWanted && !Stage.Headless && !isDue && mFinished == (Stage.TreeVersion, Viewport);
        if (isReused)
        {
            mGpu.DrawCalls = 0;
            // The models in a dialog don't wait for the world behind it.
            if (mThrottle.ShouldDrawModels)
                mWorld.BeginFrame();
            PaintScreen(null, Viewport, hasNewWorlds: false);
        }
        else if (!PaintAll(isWanted))
        {
            mTimer.End();
            return;
        }
        if (DebugLines.Waiting.Count > 0)
            FramePainter.Invalidate();
        DebugLines.Waiting.Clear();
        if (Finished is { } finished)
        {
            Finished = null;
            finished(ReadFramebuffer(0, Viewport));
        }
        DrawCalls = mGpu.DrawCalls;
        FrameCount++;
        TickProfiler.End("picture, own side");
        mTimer.End();
        // A real GPU works asynchronously and is measured by a timer query instead.
        if (mGpu.IsSoftware)
            mGpu.Gl.Finish();
        // A frame that reuses the worlds is too cheap to tell what the machine manages.
        if (!isReused)
            Quality.PictureRate = (float)
                Math.Min(60, 1 / Math.Max(Math.Max(mWatch.Elapsed.TotalSeconds, seconds), .001));
        TickProfiler.End("picture, GPU");
        mPresent();
    }

    /// <summary>Draws everything. Returns false if the window already shows the same image.</summary>
    private bool PaintAll(bool isWanted)
    {
        Begin();
        var isScreenSeen = mCameras.Exists(static camera => camera.Target == null);
        // A loop by index, because event handlers may render as well, which rebuilds the list of cameras.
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
            PaintScreen(null, Viewport);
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
        if (material.ActiveShader.Kind == ShaderKind.Alpha)
        {
            gl.BlendFunc(BlendingFactor.Zero, BlendingFactor.SrcAlpha);
            program.Set("tint", new Vector4(1, 1, 1, material.GetFloat("_Alpha")));
        }
        else if (material.ActiveShader.Kind == ShaderKind.Flash)
        {
            // Blends with twice the product of both colors, which can double the brightness.
            gl.BlendFunc(BlendingFactor.DstColor, BlendingFactor.SrcColor);
            mGpu.Bind(0, GpuTexture.Of(mGpu, null));
            program.Set("tint", new Vector4(new Vector3(Math.Clamp(material.GetFloat("_Brightness"), 0, 2)), .5f));
        }
        else
        {
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
            program.Set("tint", new Vector4(material.Color.R, material.Color.G, material.Color.B, material.Color.A));
        }
        mGpu.DrawFullScreen();
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.DepthTest);
    }

    public Texture Capture()
    {
        Begin();
        mCaptureTarget ??= new RenderTarget(mGpu, Screen.Width, Screen.Height);
        var area = new Viewport(0, 0, Screen.Width, Screen.Height);
        PaintScreen(mCaptureTarget, area);
        return ReadFramebuffer(mCaptureTarget.Framebuffer, area);
    }

    public SKImage GetImage(CameraTexture texture) => ImageOf(RenderTarget.Of(mGpu, texture));

    /// <summary>Returns a render target as a Skia image. Skia's state is reset first, as OpenGL has been used directly in the meantime.</summary>
    private SKImage ImageOf(RenderTarget target)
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
        var target = RenderTarget.Of(mGpu, texture);
        Read(target.Framebuffer, new Viewport(0, 0, target.Width, target.Height), pixels);
    }

    public void Invalidate() => mNeedsRedraw = true;

    /// <summary>Frees everything that only the previous scene needed. The next frame allocates what it needs again.</summary>
    public void FreeMemory()
    {
        if (!mHasWorld)
        {
            mWorldTarget?.Dispose();
            mWorldTarget = null;
            mSoftwareFrame?.Dispose();
            mSoftwareFrame = null;
            mWorld.FreeShadows();
        }
        mWorld.FreeStaticLayers();
        mCaptureTarget?.Dispose();
        mCaptureTarget = null;
        mModels.FreeTargets();
        TextureAtlas.Clear();
        mGpu.DeleteQueued();
        mSkia.ResetContext();
        mSkia.PurgeUnusedResources(SkiaIdleTime);
        mSkia.PurgeUnlockedResources(scratchResourcesOnly: true);
        SKGraphics.PurgeResourceCache();
    }

    public void Dispose()
    {
        CanvasPainter.Models = null;
        mWindow?.Surface.Dispose();
        mGpu.ReleaseAll();
        mSkia.Dispose();
        mGpu.IsClosed = true;
    }

    private void Begin()
    {
        mGpu.DrawCalls = 0;
        mGpu.DeleteQueued();
        mWorld.CollectRenderers();
        mCameras.Clear();
        foreach (var camera in SceneIndex.OfType(typeof(Camera)))
            if (camera.IsActive)
                mCameras.Add((Camera)camera);
        mCameras.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Serial.CompareTo(b.Serial));
    }

    private void PaintTexture(Camera camera, bool hasShadows)
    {
        var target = RenderTarget.Of(mGpu, camera.Target!);
        mWorld.Paint(camera, target.Height, hasShadows, target.Bind);
        target.Resolve();
        var scale = target.Height / (float)Screen.Height;
        var surface = SurfaceOf(target);
        mModels.Begin(new Viewport(0, 0, target.Width, target.Height), 0);
        using (new SKAutoCanvasRestore(surface.Canvas))
        {
            surface.Canvas.Scale(target.Width / (Screen.Width * scale), 1);
            CanvasPainter.Paint(surface.Canvas, scale, camera);
        }
        surface.Flush();
        BindFramebuffer(target.Framebuffer, new Viewport(0, 0, target.Width, target.Height));
        camera.NotifyDrawn();
    }

    /// <summary>Draws the window. Returns false if it already shows the same image and no new one was requested.</summary>
    private bool PaintWindow(bool isWanted)
    {
        if (FindPlainBackground() is not { } background)
        {
            mFlatScreen.Invalidate();
            PaintScreen(null, Viewport);
            return true;
        }
        mHasWorld = false;
        mFinished = null;
        if (
            !mFlatScreen.Paint(Viewport, background, isWanted || Stage.Headless || mThrottle.ShouldDrawModels)
            && !isWanted
        )
            return false;
        mFlatScreen.Present(Viewport, isWanted);
        return true;
    }

    /// <summary>Returns the background color if the canvases have nothing else behind them, or null if there is a 3D world.</summary>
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
                || mWorld.SeesAnything(camera)
                || FilmPlayer.Find(camera, FilmMode.Behind) is not null
                || FilmPlayer.Find(camera, FilmMode.Before) is not null
            )
                return null;
            foreach (var component in camera.Owner.Components)
                if (ComponentTypeInfo.Of(component.GetType()).HasCameraDrawn)
                    return null;
            if (camera.Clear == CameraClear.Color)
                color = new SKColor((camera.Background * camera.Background.A).WithAlpha(1).ToArgb());
        }
        return color;
    }

    /// <param name="target">Target to draw into, or null for the window.</param>
    /// <param name="hasNewWorlds">False if only widgets have moved since the last frame.</param>
    private void PaintScreen(RenderTarget? target, Viewport area, bool hasNewWorlds = true)
    {
        var gl = mGpu.Gl;
        var frame = target?.Framebuffer ?? 0;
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
        // Restores the surface even after an exception, so that the next frame isn't displaced.
        using (new SKAutoCanvasRestore(surface.Canvas))
        {
            surface.Canvas.Translate(area.Left, area.Low);
            mModels.Begin(area, area.Low);
            surface.Canvas.ClipRect(new SKRect(0, 0, area.Width, area.Height));
            CanvasPainter.Paint(surface.Canvas, area.Scale);
        }
        surface.Flush();
    }

    /// <summary>Draws the 3D worlds, into a separate target if they need anti-aliasing or another resolution.</summary>
    private void PaintWorlds(uint frame, Viewport area)
    {
        var (width, height) = SizeOfWorlds(area);
        var first = FindFirstWithWork();
        mHasWorld = first is not null;
        var isSmooth = Quality.HasSmoothEdges && first is not null;
        // With a software renderer, a separate target is needed to cache the static parts of a world.
        var isDirect = !isSmooth && width == area.Width && !(mGpu.IsSoftware && mHasWorld);
        var samples = isSmooth && !mGpu.IsSoftware ? 4 : 1;
        if (
            !isDirect
            && (
                mWorldTarget is null
                || (mWorldTarget.Width, mWorldTarget.Height, mWorldTarget.Samples) != (width, height, samples)
            )
        )
        {
            mWorldTarget?.Dispose();
            mWorldTarget = new RenderTarget(mGpu, width, height, samples);
        }
        // Only cleared if it is used, because a window's depth buffer takes no memory until then.
        if (isDirect)
            mGpu.Gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
        for (var i = 0; i < mCameras.Count; i++)
        {
            var camera = mCameras[i];
            if (camera.Target != null)
                continue;
            var hasShadows = ReferenceEquals(camera, first);
            if (isDirect)
                mWorld.Paint(camera, area.Height, hasShadows, () => BindFramebuffer(frame, area));
            else
                mWorld.Paint(camera, height, hasShadows, mWorldTarget!.Bind, mGpu.IsSoftware ? mWorldTarget : null);
            camera.NotifyDrawn();
        }
        mFinished = isDirect ? null : (Stage.TreeVersion, area);
        if (isDirect)
            return;
        mWorldTarget!.Resolve();
        if (!mGpu.IsSoftware)
            return;
        if (mSoftwareFrame is null || (mSoftwareFrame.Width, mSoftwareFrame.Height) != (width, height))
        {
            mSoftwareFrame?.Dispose();
            mSoftwareFrame = new SoftwareFrame(mGpu, width, height);
        }
        mSoftwareFrame.CopyFrom(mWorldTarget, mEdges, isSmooth);
    }

    /// <summary>Copies the finished image of the 3D worlds to the framebuffer.</summary>
    private void ShowWorlds(uint frame, Viewport area)
    {
        if (mGpu.IsSoftware)
        {
            mSoftwareFrame!.Present(frame, area);
            return;
        }
        BindFramebuffer(frame, area);
        mGpu.Program("full.vert", "cover.frag").Set("tint", Vector4.One);
        mGpu.Bind(0, mWorldTarget!.Texture);
        mGpu.Gl.Disable(EnableCap.DepthTest);
        mGpu.DrawFullScreen();
    }

    private Camera? FindFirstWithWork()
    {
        foreach (var camera in mCameras)
            if (camera.Target == null && mWorld.SeesAnything(camera))
                return camera;
        return null;
    }

    private void BindFramebuffer(uint frame, Viewport area)
    {
        mGpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        mGpu.Gl.Viewport(area.Left, area.Low, (uint)area.Width, (uint)area.Height);
    }

    /// <summary>Resolution of the 3D worlds. With a software renderer it is limited to 720 lines, even in a large window.</summary>
    private (int Width, int Height) SizeOfWorlds(Viewport area)
    {
        var part = Quality.Resolution * (mGpu.IsSoftware ? Math.Min(1, Screen.Height / (float)area.Height) : 1);
        return part == 1 ? (area.Width, area.Height) : ((int)(area.Width * part), (int)(area.Height * part));
    }

    private SKSurface SurfaceOf(RenderTarget target)
    {
        mSkia.ResetContext();
        return target.Surface ??= mGpu.Hold(
            MakeSurface(target.Framebuffer, target.Width, target.Height, hasStencil: target.Samples == 1)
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

    private Texture ReadFramebuffer(uint frame, Viewport area)
    {
        var texture = new Texture(area.Width, area.Height) { Name = "Screen" };
        Read(frame, area, texture.Pixels);
        foreach (ref var pixel in texture.Pixels)
            pixel.A = 255;
        texture.Apply();
        return texture;
    }

    private void Read(uint frame, Viewport area, Span<Color32> pixels)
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
