namespace Zidaz;

/// <summary>Shader: determines how a material is rendered and which properties it has. All shaders have "_MainTex" and "_Color".</summary>
public sealed class Shader : Asset
{
    private static readonly Dictionary<string, Shader> Known = new Shader[]
    {
        new("Diffuse", ShaderKind.Lit, [.. Regions, .. Face]),
        new("Avatar", ShaderKind.Figure, [.. Regions, .. Face]),
        new("Avatar/Splash", ShaderKind.Figure, [.. Regions, .. Face, "_DecalTex", "_DecalTex2"]),
        new(
            "Pet",
            ShaderKind.Figure,
            [
                .. Regions,
                "_ColorMask",
                "_DetailTex",
                "_PatternTexture",
                "_Decal1",
                "_DecalMap",
                "_DecalOpacity",
                "_BumpMap",
            ]
        ),
        new("Self-Illumin/Diffuse", ShaderKind.Unlit),
        new("Water", ShaderKind.Water),
        new("Sprites/Default", ShaderKind.Flat),
        new("Particles/Additive", ShaderKind.Glow),
        new("Projector/Spot", ShaderKind.Spot),
        new("MBHighlight", ShaderKind.Highlight, "_RimColor", "_RimPower"),
        new("IconMaker/Alpha", ShaderKind.Alpha, "_Alpha"),
        new("Camera/Flash", ShaderKind.Flash, "_Source", "_Brightness"),
        new("Hole", ShaderKind.Hole),
    }.ToDictionary(shader => shader.Name);

    /// <summary>Tint colors for the regions that are marked in the vertices of a model.</summary>
    private static string[] Regions =>
        [
            "_SkinColor",
            "_HairColor",
            "_EyeColor",
            "_WarColor",
            "_PrimaryColor",
            "_SecondaryColor",
            "_TertiaryColor",
            "_MaskColor",
            "_Skin",
        ];

    private static string[] Face =>
        ["_DetailTex", "_DetailMask", "_DetailEyes", "_EyeColorMask", "_Highlight", "_Decal1", "_Decal2"];

    private Shader(string name, ShaderKind kind, params string[] properties)
    {
        Name = name;
        Kind = kind;
        Properties = new HashSet<string>([.. properties, "_MainTex", "_Color"]);
    }

    public IReadOnlySet<string> Properties { get; }

    internal ShaderKind Kind { get; }

    /// <summary>Returns the shader with this name, or null.</summary>
    public static Shader? Find(string name) => Known.GetValueOrDefault(name);

    /// <summary>Shaders are built in and can't be destroyed.</summary>
    private protected override void BeginDestruction(bool atOnce) { }
}
