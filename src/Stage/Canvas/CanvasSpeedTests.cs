namespace Zidaz.Tests;

using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

/// <summary>
/// Benchmark of painting a busy screen, with OpenGL and without. Run by hand: dotnet test tests/Stage -c Release
/// --filter "FullyQualifiedName~CanvasSpeed" --logger "console;verbosity=detailed"
/// </summary>
[Explicit]
public unsafe class CanvasSpeedTests
{
    private const int Pictures = 300;

    [TestCase(true, 0), TestCase(true, 30), TestCase(false, 30)]
    public void TwoHundredWidgetsAndAHundredLines(bool gpu, int moving)
    {
        Stage.Reset();
        var widgets = Fill(Shots.Canvas().Owner);
        var info = new SKImageInfo(Screen.Width, Screen.Height);
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        Assert.That((bool)SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        var window = SDL_CreateWindow("Speed", Screen.Width, Screen.Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        var context = SDL_GL_CreateContext(window);
        using var functions = GRGlInterface.CreateOpenGl(name =>
            name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name)
        );
        using var skia = GRContext.CreateGl(functions);
        using var target = new GRBackendRenderTarget(
            Screen.Width,
            Screen.Height,
            0,
            8,
            new GRGlFramebufferInfo(0, 0x8058)
        );
        using var surface = gpu
            ? SKSurface.Create(skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            : SKSurface.Create(info);
        var finish = (delegate* unmanaged<void>)SDL_GL_GetProcAddress("glFinish");

        var paint = new Stopwatch();
        var whole = new Stopwatch();
        var tick = new Stopwatch();
        var bytes = 0L;
        var all = new List<double>(Pictures);
        for (var i = -60; i < Pictures; i++)
        {
            if (i == 0)
            {
                foreach (var watch in new[] { paint, whole, tick })
                    watch.Reset();
                bytes = GC.GetAllocatedBytesForCurrentThread();
            }
            tick.Start();
            for (var k = 0; k < moving; k++)
                widgets[k * 3].Rect.LocalEuler = new Vector3(0, 0, i + k);
            Stage.Tick();
            tick.Stop();
            var began = whole.Elapsed.TotalMilliseconds;
            whole.Start();
            paint.Start();
            surface.Canvas.Clear(SKColors.SkyBlue);
            CanvasPainter.Paint(surface.Canvas, 1);
            paint.Stop();
            surface.Flush();
            if (gpu)
                finish();
            whole.Stop();
            if (i >= 0)
                all.Add(whole.Elapsed.TotalMilliseconds - began);
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        all.Sort();
        TestContext.Out.WriteLine(
            $"{(gpu ? "OpenGL" : "memory")}, {moving} turning: picture {all[0]:F2} to {all[Pictures / 2]:F2} ms, of it our part {paint.Elapsed.TotalMilliseconds / Pictures:F2}; tick {tick.Elapsed.TotalMilliseconds / Pictures:F3} ms; {bytes / Pictures} bytes a picture"
        );
        using (var image = surface.Snapshot())
        using (var data = image.Encode(SKEncodedImageFormat.Png, 90))
            Shots.Save("speed", data.ToArray());
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
    }

    private static List<Graphic> Fill(SceneObject canvas)
    {
        var widgets = new List<Graphic>();
        var icons = new[] { "apple", "star", "hat", "clock", "gift", "boat", "sun", "crown" };
        for (var i = 0; i < 100; i++)
        {
            var x = i % 10 * 128;
            var y = i / 10 * 72;
            widgets.Add(Shots.Put(canvas, "card-white", x + 2, y + 2, 124, 68));
            widgets.Add(Shots.Put(canvas, $"icon-{icons[i % icons.Length]}", x + 6, y + 12, 44, 44));
            Shots.Write(canvas, $"Level {i + 1}", x + 48, y + 10, 76, 44, 18);
        }
        return widgets;
    }
}
