namespace Zidaz;

using System.Xml.Linq;

/// <summary>Reads a scene and what it uses, before any of it lives. Pictures, sounds and models are unpacked by other threads.</summary>
internal sealed class ScenePreparation(AssetFile? scene)
{
    private readonly HashSet<AssetFile> mUsed = [];

    public bool IsDone { get; private set; }

    public float Progress { get; private set; }

    public string? Error { get; private set; }

    /// <summary>Complete with all field values and references, once it is done.</summary>
    public List<SceneObject> Roots { get; private set; } = [];

    public static ScenePreparation Failed(string error) => new(null) { IsDone = true, Error = error };

    /// <summary>Called between two ticks until it is done.</summary>
    public void Advance()
    {
        if (IsDone) return;
        try
        {
            if (mUsed.Count == 0) FindUsed();
            var open = mUsed.Count(file => file.IsDecoding);
            Progress = 1 - open / (float)mUsed.Count;
            if (open > 0) return;
            Roots = SceneReader.ReadScene(scene!);
        }
        catch (Exception e) { Error = e is SceneFault ? e.Message : $"{scene!.Path}: {e.Message}"; }
        (IsDone, Progress) = (true, 1);
    }

    // What is wrong is told when the objects are made.
    private void FindUsed()
    {
        try { Visit(scene!); }
        catch (Exception e) when (e is SceneFault or FormatException) { }
    }

    private void Visit(AssetFile file)
    {
        if (!mUsed.Add(file)) return;
        file.BeginDecoding();
        if (file.Root == "scene" || file.Root.Length > 0 && AssetReaders.Choose(file, null) != typeof(TextAsset)) Visit(file, file.ReadXml(), null);
    }

    /// <summary>Follows every name that stands where an asset is wanted.</summary>
    private void Visit(AssetFile file, XElement element, Type? kind)
    {
        kind ??= SceneKinds.Find(element.Name.LocalName, typeof(StageObject));
        foreach (var attribute in element.Attributes())
            Visit(file, attribute.Value, attribute.Name == "template" ? typeof(Template) : kind == null ? null : SceneMembers.Find(kind, attribute.Name.LocalName)?.Type);
        foreach (var part in element.Elements())
        {
            var member = kind == null ? null : SceneMembers.Find(kind, part.Name.LocalName)?.Type;
            Visit(file, part, member == null ? null : SceneMembers.ItemOf(member) ?? member);
        }
    }

    private void Visit(AssetFile file, string names, Type? kind)
    {
        if (kind == null) return;
        kind = SceneMembers.ItemOf(kind) ?? kind;
        if (!typeof(StageObject).IsAssignableFrom(kind)) return;
        if (!typeof(Asset).IsAssignableFrom(kind)) kind = typeof(Template);
        foreach (var name in names.Split(';'))
        {
            var bare = name.IndexOf('#') is >= 0 and var mark ? name[..mark] : name;
            if (bare.Length > 0 && Library.Find(bare.Trim(), kind, file) is { } found) Visit(found);
        }
    }
}
