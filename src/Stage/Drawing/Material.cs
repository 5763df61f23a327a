namespace Zidaz;

/// <summary>A shader and a bag of named values, which outlive a change of the shader. A write to a property that the shader doesn't have does nothing.</summary>
public sealed class Material : Asset
{
    public Material(Shader shader) => Shader = shader;

    public Material(Material original) : this(original.Shader) => throw new NotImplementedException();

    public Shader Shader { get; set; }

    public Color Color
    {
        get => GetColor("_Color");
        set => Set("_Color", value);
    }

    public Texture? MainTexture
    {
        get => GetTexture("_MainTex");
        set => Set("_MainTex", value);
    }

    public Vector2 MainOffset { get; set; }

    public Vector2 MainScale { get; set; } = Vector2.One;

    public bool Has(string property) => Shader.Properties.Contains(property);

    public Color GetColor(string property) => throw new NotImplementedException();

    public float GetFloat(string property) => throw new NotImplementedException();

    public Texture? GetTexture(string property) => throw new NotImplementedException();

    public void Set(string property, Color value) => throw new NotImplementedException();

    public void Set(string property, float value) => throw new NotImplementedException();

    public void Set(string property, Texture? value) => throw new NotImplementedException();
}
