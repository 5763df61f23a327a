namespace Zidaz.Desktop;

using System.Collections.Concurrent;
using Silk.NET.OpenGL;
using SkiaSharp;

/// <summary>OpenGL context with the shared shader programs, which are compiled on first use.</summary>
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
    private readonly ConcurrentQueue<GpuResource> mPendingDeletion = new();

    // Skia objects that must not be garbage collected, which would free them on another thread in the middle of a frame.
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

    /// <summary>True for a software renderer: the CPU does all the drawing, so each pixel and triangle counts.</summary>
    public bool IsSoftware { get; }

    /// <summary>True if the window keeps its content after a frame has been presented. Only software renderers guarantee that.</summary>
    public bool KeepsWindow => Name.StartsWith("llvmpipe") || Name.StartsWith("softpipe");

    /// <summary>Vertex array without buffers, for full-screen passes that calculate their vertices in the shader.</summary>
    public uint EmptyArray { get; }

    public bool IsClosed { get; set; }

    /// <summary>Number of draw calls in the current frame.</summary>
    public int DrawCalls { get; set; }

    public GpuProgram Program(string vertex, string fragment, string defines = "")
    {
        if (!mPrograms.TryGetValue((vertex, fragment, defines), out var program))
            mPrograms[(vertex, fragment, defines)] = program = new GpuProgram(Gl, vertex, fragment, defines);
        program.Use();
        return program;
    }

    /// <summary>Keeps a Skia object alive until it is released with <see cref="Release"/>.</summary>
    public T Hold<T>(T view)
        where T : SKObject
    {
        mHeld.Add(view);
        return view;
    }

    public void Release(SKObject? view)
    {
        if (view is not null && mHeld.Remove(view))
            view.Dispose();
    }

    public void ReleaseAll()
    {
        foreach (var view in mHeld)
            view.Dispose();
        mHeld.Clear();
    }

    /// <summary>Queues a resource for deletion. Called by the garbage collector, whose thread can't use OpenGL.</summary>
    public void QueueDeletion(GpuResource resource) => mPendingDeletion.Enqueue(resource);

    public void DeleteQueued()
    {
        while (mPendingDeletion.TryDequeue(out var resource))
            resource.Free();
    }

    /// <summary>Resets the OpenGL state after Skia for 3D rendering: depth test on, blending off, front faces clockwise.</summary>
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
        for (var unit = 0u; unit < FigureTextures.LastUnit; unit++)
            Gl.BindSampler(unit, 0);
    }

    /// <summary>Draws a triangle that covers the whole target (full-screen pass).</summary>
    public void DrawFullScreen()
    {
        Gl.Disable(EnableCap.CullFace);
        Gl.BindVertexArray(EmptyArray);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        Gl.Enable(EnableCap.CullFace);
        DrawCalls++;
    }

    public void Bind(int unit, uint texture)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    /// <summary>Creates an empty texture and a framebuffer that renders into it. Both remain bound.</summary>
    public unsafe (uint Frame, uint Texture) CreateFramebuffer(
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
