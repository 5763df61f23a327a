namespace Zidaz;

/// <summary>Placeholders for missing or broken assets, in bright pink so that they are noticed.</summary>
internal static class PlaceholderAssets
{
    private static readonly Color Pink = new(1, 0, 1);

    /// <summary>Returns null if there is no placeholder for this type.</summary>
    public static Asset? Make(Type kind, string name)
    {
        if (kind.IsAbstract)
            return null;
        var asset = Make(kind);
        asset.Name = name;
        return asset;
    }

    private static Asset Make(Type kind)
    {
        if (kind == typeof(Texture))
            return Chequered();
        if (kind == typeof(Sprite))
            return Sprite.Create(Chequered(), new Rect(0, 0, 64, 64), new Vector2(.5f, .5f));
        if (kind == typeof(SoundClip))
            return new SoundClip();
        if (kind == typeof(Template))
            return new Template { Root = PinkBox() };
        if (kind == typeof(Mesh))
            return Box();
        if (kind == typeof(Manifest))
            return new Manifest("");
        var empty = (Asset)Activator.CreateInstance(kind)!;
        SceneMembers.FillEmpty(empty);
        return empty;
    }

    private static Texture Chequered()
    {
        var texture = new Texture(64, 64);
        for (var i = 0; i < texture.Pixels.Length; i++)
            texture.Pixels[i] = (i / 8 + i / 512) % 2 == 0 ? Pink : Color.White;
        return texture;
    }

    /// <summary>Visible both in the 3D world and, as a flat square, on a canvas.</summary>
    private static SceneObject PinkBox()
    {
        var root = SceneObject.Dormant("Broken", rect: true);
        ((Image)root.AddDormant(typeof(Image))).Color = Pink;
        var box = SceneObject.Dormant("Box", rect: false);
        box.Attach(root, 0);
        var renderer = (MeshRenderer)box.AddDormant(typeof(MeshRenderer));
        renderer.Mesh = Box();
        renderer.SharedMaterials = [new Material(Shader.Find("Self-Illumin/Diffuse")!) { Color = Pink }];
        return root;
    }

    private static Mesh Box()
    {
        var mesh = new Mesh { Box = new Bounds(new Vector3(0, .5f, 0), Vector3.One) };
        var corners = Enumerable
            .Range(0, 8)
            .Select(i => new Vector3((i & 1) - .5f, i >> 1 & 1, (i >> 2) - .5f))
            .ToArray();
        mesh.Positions = corners;
        mesh.Normals = [.. corners.Select(corner => Vector3.Normalize(corner - new Vector3(0, .5f, 0)))];
        mesh.Colors = [.. corners.Select(_ => new Color32(255, 255, 255))];
        mesh.Triangles =
        [
            0,
            2,
            1,
            1,
            2,
            3,
            5,
            7,
            4,
            4,
            7,
            6,
            4,
            6,
            0,
            0,
            6,
            2,
            1,
            3,
            5,
            5,
            3,
            7,
            2,
            6,
            3,
            3,
            6,
            7,
            4,
            0,
            5,
            5,
            0,
            1,
        ];
        return mesh;
    }
}
