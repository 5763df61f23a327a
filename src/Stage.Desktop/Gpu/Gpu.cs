namespace Zidaz.Desktop;

using System.Collections.Concurrent;
using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>The OpenGL context, and the programs that all drawing shares. Each is compiled when it is first used.</summary>
internal sealed class Gpu
{
    private static readonly string[] SoftwareNames =
    [
        "llvmpipe",
        "softpipe",
        "SwiftShader",
        "Basic Render",
        "GDI Generic",
        "Software",
    ];

    private readonly Dictionary<(string, string, string), GpuProgram> mPrograms = [];
    private readonly ConcurrentQueue<GpuThing> mLost = new();

    // The garbage collector would free what Skia has on the GPU on its own thread, in the middle of a picture.
    private readonly HashSet<SKObject> mHeld = [];

    public Gpu(Func<string, nint> find)
    {
        Gl = GL.GetApi(find);
        Name = Gl.GetStringS(StringName.Renderer);
        IsSoftware = Array.Exists(SoftwareNames, part => Name.Contains(part, StringComparison.OrdinalIgnoreCase));
        EmptyArray = Gl.GenVertexArray();
    }

    public GL Gl { get; }

    public string Name { get; }

    /// <summary>The processor does the drawing: every pixel and triangle counts.</summary>
    public bool IsSoftware { get; }

    /// <summary>What was drawn into the window is still there after it was shown: these copy it to the display, others give an older picture.</summary>
    public bool KeepsWindow => Name.StartsWith("llvmpipe") || Name.StartsWith("softpipe");

    /// <summary>For passes whose corners come from their numbers.</summary>
    public uint EmptyArray { get; }

    public bool IsClosed { get; set; }

    /// <summary>Draw calls of the current picture.</summary>
    public int Calls { get; set; }

    public GpuProgram Program(string vertex, string fragment, string defines = "")
    {
        if (!mPrograms.TryGetValue((vertex, fragment, defines), out var program))
            mPrograms[(vertex, fragment, defines)] = program = new GpuProgram(Gl, vertex, fragment, defines);
        program.Use();
        return program;
    }

    /// <summary>Keeps Skia's view of something on the GPU until it is let go.</summary>
    public T Hold<T>(T view)
        where T : SKObject
    {
        mHeld.Add(view);
        return view;
    }

    public void LetGo(SKObject? view)
    {
        if (view is not null && mHeld.Remove(view))
            view.Dispose();
    }

    public void LetAllGo()
    {
        foreach (var view in mHeld)
            view.Dispose();
        mHeld.Clear();
    }

    /// <summary>Takes what the garbage collector found; it can't speak to OpenGL itself.</summary>
    public void Lose(GpuThing thing) => mLost.Enqueue(thing);

    public void FreeLost()
    {
        while (mLost.TryDequeue(out var thing))
            thing.Free();
    }

    /// <summary>What Skia leaves behind differs from what worlds need: depth, no blending, the front clockwise.</summary>
    public void BeginWorld()
    {
        Gl.Enable(EnableCap.DepthTest);
        Gl.DepthMask(true);
        Gl.DepthFunc(DepthFunction.Lequal);
        Gl.ColorMask(true, true, true, true);
        Gl.Disable(EnableCap.Blend);
        Gl.Disable(EnableCap.StencilTest);
        Gl.Disable(EnableCap.ScissorTest);
        Gl.Enable(EnableCap.CullFace);
        Gl.FrontFace(FrontFaceDirection.CW);
        Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        Gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        for (var unit = 0u; unit < FigureLook.LastUnit; unit++)
            Gl.BindSampler(unit, 0);
    }

    /// <summary>A triangle over the whole target.</summary>
    public void DrawFull()
    {
        Gl.Disable(EnableCap.CullFace);
        Gl.BindVertexArray(EmptyArray);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        Gl.Enable(EnableCap.CullFace);
        Calls++;
    }

    public void Bind(int unit, uint texture)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    /// <summary>An empty texture and the frame that draws into it; both stay bound.</summary>
    public unsafe (uint Frame, uint Texture) MakeFrame(
        int width,
        int height,
        InternalFormat format,
        PixelFormat layout,
        PixelType type = PixelType.UnsignedByte,
        FramebufferAttachment place = FramebufferAttachment.ColorAttachment0
    )
    {
        var texture = Gl.GenTexture();
        Bind(0, texture);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, layout, type, null);
        var frame = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, place, TextureTarget.Texture2D, texture, 0);
        return (frame, texture);
    }
}
