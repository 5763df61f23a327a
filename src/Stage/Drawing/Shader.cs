namespace Zidaz;

/// <summary>How a material is drawn. Each declares its properties; all have "_MainTex" and "_Color".</summary>
public sealed class Shader : Asset
{
    internal Shader(string name, params string[] properties)
    {
        Name = name;
        Properties = new HashSet<string>([.. properties, "_MainTex", "_Color"]);
    }

    public IReadOnlySet<string> Properties { get; }

    /// <summary>Null for an unknown name.</summary>
    public static Shader? Find(string name) => throw new NotImplementedException();
}
