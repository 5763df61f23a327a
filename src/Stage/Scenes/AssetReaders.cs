namespace Zidaz;

using System.Collections.Frozen;
using SkiaSharp;

/// <summary>Asset importers: which types of assets each file format provides, and how they are read.</summary>
internal static class AssetReaders
{
    public const string ManifestExtension = ".manifest";

    private static readonly FileType Picture = new(
        Decoder(Texture.Decode),
        (typeof(Texture), ReadTexture),
        (typeof(Sprite), ReadSprite)
    );
    private static readonly FileType Sound = new(Decoder(SoundClip.Decode), (typeof(SoundClip), ReadSound));
    private static readonly FileType Text = new(null, (typeof(TextAsset), ReadText));

    private static readonly FrozenDictionary<string, FileType> ByExtension = new Dictionary<string, FileType>
    {
        [".png"] = Picture,
        [".jpg"] = Picture,
        [".svg"] = new(DecodeVector, (typeof(Sprite), ReadVector)),
        [".glb"] = new(
            file => ModelFile.Read(file.Path, file.Read()),
            (typeof(Template), ReadModel),
            (typeof(Mesh), ReadMesh)
        ),
        [".ogg"] = Sound,
        [".wav"] = Sound,
        [".film"] = new(Decoder(Film.Decode), (typeof(Film), file => Named((Film)file.Decode(), file))),
        [".xml"] = Text,
        [".txt"] = Text,
        [".tsv"] = Text,
        [".json"] = Text,
        [ManifestExtension] = new(
            null,
            (typeof(Manifest), file => new Manifest(Texts.Read(file.Read())) { Name = file.Name })
        ),
    }.ToFrozenDictionary();

    public static bool IsMedium(AssetFile file) => ByExtension.GetValueOrDefault(file.Extension)?.Decode != null;

    /// <summary>True if decoding is slow enough to be worth a background thread. Vector images are quick to read.</summary>
    public static bool IsSlow(AssetFile file) => IsMedium(file) && file.Extension != ".svg";

    /// <summary>The part of loading that is thread-safe and can run in the background. Only for media.</summary>
    public static object Decode(AssetFile file) => ByExtension[file.Extension].Decode!(file);

    public static bool Reads(string path) => ByExtension.ContainsKey(Path.GetExtension(path).ToLowerInvariant());

    /// <summary>True if the file is written in the scene format, false for plain data.</summary>
    public static bool IsSceneFormat(AssetFile file) =>
        file.Root == "scene" || file.Root.Length > 0 && KindOf(file.Root) != null;

    /// <summary>Returns the exact asset type that the file provides for the requested one, or null if there is none.</summary>
    public static Type? Choose(AssetFile file, Type? wanted)
    {
        if (
            file.Root.Length > 0
            && KindOf(file.Root) is { } stated
            && (wanted == null || wanted.IsAssignableFrom(stated))
        )
            return stated;
        foreach (var (kind, _) in ByExtension.GetValueOrDefault(file.Extension)?.Assets ?? [])
            if (wanted == null || wanted.IsAssignableFrom(kind))
                return kind;
        return null;
    }

    /// <summary>Reads an asset. If the file is broken, logs an error and returns a visible placeholder.</summary>
    public static Asset Read(AssetFile file, Type kind)
    {
        if (Library.IsChecking && IsMedium(file) && kind != typeof(Template))
            return PlaceholderAssets.Make(kind, file.Name)!;
        try
        {
            if (kind != typeof(TextAsset) && file.Root.Length > 0)
                return ReadSceneFormat(file, kind);
            return Array.Find(ByExtension[file.Extension].Assets, asset => asset.Kind == kind).Read(file);
        }
        catch (Exception e) when (!Library.IsChecking)
        {
            Log.Error(
                e is SceneFileException ? e.Message : $"{file.Path} can't be read: {e.GetBaseException().Message}"
            );
            return PlaceholderAssets.Make(kind, file.Name)!;
        }
    }

    /// <summary>Returns the asset type for the root element of an XML file, or null for plain data.</summary>
    private static Type? KindOf(string root) =>
        root switch
        {
            "template" => typeof(Template),
            "machine" => typeof(StateMachine),
            "clip" => typeof(Clip),
            "scene" => null,
            nameof(Material) => typeof(Material),
            _ => SceneTypes.Find(root, typeof(SettingsAsset)),
        };

    private static Asset ReadSceneFormat(AssetFile file, Type kind)
    {
        if (kind == typeof(Template))
            return new Template { Name = file.Name, Root = SceneReader.ReadTemplate(file) };
        if (kind == typeof(StateMachine))
            return StateMachine.Read(file.Name, file.ReadXml(), element => ReadBehaviour(file, element));
        if (kind == typeof(Clip))
            return Clip.Read(file.Name, file.ReadXml());
        return new MemberReader(file).ReadAsset(file.ReadXml(), kind);
    }

    private static StateBehaviour ReadBehaviour(AssetFile file, System.Xml.Linq.XElement element)
    {
        var name = element.Name.LocalName;
        var kind = SceneTypes.Find(name, typeof(StateBehaviour), element)
            ?? throw SceneFileException.At(
                file,
                element,
                $"there is no behaviour {name}{SceneTypes.Hint(name, typeof(StateBehaviour))}"
            );
        return (StateBehaviour)new MemberReader(file).ReadAsset(element, kind);
    }

    /// <summary>Returns a decoder that makes a placeholder of a broken file.</summary>
    private static Func<AssetFile, object> Decoder<T>(Func<string, byte[], T?> decode)
        where T : Asset => file => decode(file.Path, file.Read()) ?? PlaceholderAssets.Make(typeof(T), file.Name)!;

    private static object DecodeVector(AssetFile file) =>
        SKPicture.Deserialize(file.Read()) ?? throw new FormatException("it holds no picture");

    private static TextAsset ReadText(AssetFile file) => new() { Name = file.Name, Bytes = file.Read() };

    private static Texture ReadTexture(AssetFile file) => Named((Texture)file.Decode(), file);

    private static Sprite ReadSprite(AssetFile file)
    {
        var texture = (Texture)file.Load(typeof(Texture))!;
        var (border, pixelsPerUnit) = SpriteBorders.Of(file);
        return Sprite.Create(
            texture,
            new Rect(0, 0, texture.Width, texture.Height),
            new Vector2(.5f, .5f),
            pixelsPerUnit,
            border
        );
    }

    private static Sprite ReadVector(AssetFile file)
    {
        var picture = (SKPicture)file.Decode();
        var (border, pixelsPerUnit) = SpriteBorders.Of(file);
        return new Sprite
        {
            Name = file.Name,
            Vector = picture,
            Part = new Rect(0, 0, picture.CullRect.Width, picture.CullRect.Height),
            Border = border,
            PixelsPerUnit = pixelsPerUnit,
        };
    }

    private static Template ReadModel(AssetFile file) => ((ModelFile)file.Decode()).ToTemplate(file.Name);

    private static Mesh ReadMesh(AssetFile file)
    {
        var root = ((Template)file.Load(typeof(Template))!).Root;
        return root.GetBelow<MeshRenderer>(inactive: true)?.Mesh
            ?? root.GetBelow<SkinnedRenderer>(inactive: true)?.Mesh
            ?? throw new FormatException("it holds no mesh");
    }

    private static SoundClip ReadSound(AssetFile file) => Named((SoundClip)file.Decode(), file);

    private static T Named<T>(T asset, AssetFile file)
        where T : Asset
    {
        asset.Name = file.Name;
        return asset;
    }

    /// <param name="Decode">Decodes a medium, such as a picture; null for text.</param>
    /// <param name="Assets">Types of assets that such a file provides. The first one is the default if none is requested.</param>
    private sealed record FileType(
        Func<AssetFile, object>? Decode,
        params (Type Kind, Func<AssetFile, Asset> Read)[] Assets
    );
}
