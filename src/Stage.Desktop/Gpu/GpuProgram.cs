namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>Shader program, compiled from two files in the folder Shaders. Setting a uniform that it doesn't use is ignored.</summary>
internal sealed unsafe class GpuProgram
{
    private readonly GL mGl;
    private readonly uint mProgram;
    private readonly Dictionary<string, int> mLocations = [];

    public GpuProgram(GL gl, string vertex, string fragment, string defines)
    {
        mGl = gl;
        mProgram = gl.CreateProgram();
        var parts = new[]
        {
            Compile(ShaderType.VertexShader, vertex, defines),
            Compile(ShaderType.FragmentShader, fragment, defines),
        };
        foreach (var part in parts)
            gl.AttachShader(mProgram, part);
        gl.LinkProgram(mProgram);
        gl.GetProgram(mProgram, ProgramPropertyARB.LinkStatus, out var linked);
        if (linked == 0)
            throw new GraphicsException($"{vertex} and {fragment} don't fit: {gl.GetProgramInfoLog(mProgram)}");
        foreach (var part in parts)
            gl.DeleteShader(part);
        Use();
        // Fixed texture units of the samplers.
        Set("picture", 0);
        Set("shadowMap", 1);
        FigureTextures.NameSamplers(this);
    }

    public void Use() => mGl.UseProgram(mProgram);

    public void Set(string name, int value) => mGl.Uniform1(LocationOf(name), value);

    public void Set(string name, float value) => mGl.Uniform1(LocationOf(name), value);

    public void Set(string name, Vector2 value) => mGl.Uniform2(LocationOf(name), value.X, value.Y);

    public void Set(string name, Vector3 value) => mGl.Uniform3(LocationOf(name), value.X, value.Y, value.Z);

    public void Set(string name, Vector4 value) => mGl.Uniform4(LocationOf(name), value.X, value.Y, value.Z, value.W);

    public void Set(string name, Matrix4x4 value) => mGl.UniformMatrix4(LocationOf(name), 1, false, (float*)&value);

    public void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* first = values)
            mGl.Uniform3(LocationOf(name), (uint)values.Length, (float*)first);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            mGl.Uniform4(LocationOf(name), (uint)values.Length, (float*)first);
    }

    private int LocationOf(string name)
    {
        if (!mLocations.TryGetValue(name, out var place))
            mLocations[name] = place = mGl.GetUniformLocation(mProgram, name);
        return place;
    }

    private uint Compile(ShaderType type, string name, string defines)
    {
        using var reader = new StreamReader(
            typeof(GpuProgram).Assembly.GetManifestResourceStream($"Zidaz.Desktop.Shaders.{name}")!
        );
        var shader = mGl.CreateShader(type);
        var header =
            "#version 330 core\n"
            + string.Concat(
                defines.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(define => $"#define {define}\n")
            );
        mGl.ShaderSource(shader, header + reader.ReadToEnd());
        mGl.CompileShader(shader);
        mGl.GetShader(shader, ShaderParameterName.CompileStatus, out var compiled);
        return compiled != 0 ? shader : throw new GraphicsException($"{name}: {mGl.GetShaderInfoLog(shader)}");
    }
}
