namespace Zidaz.Content;

/// <summary>Loads every scene, template and settings file as the game would and stops at the first fault.</summary>
internal sealed class ContentCheck(Delivery delivery)
{
    public void Run(List<AssetFile> files)
    {
        Library.IsChecking = true;
        Library.Referred += delivery.Refer;
        foreach (var file in files)
        {
            if (file.Root == "scene") SceneReader.ReadScene(file);
            else if (file.Root.Length > 0 && AssetReaders.Choose(file, null) != typeof(TextAsset)) file.Load(null);
            else if (file.Ending == ".xml") file.ReadXml();
        }
        CheckNames(files);
    }

    /// <summary>Code finds these by their names alone.</summary>
    private static void CheckNames(List<AssetFile> files)
    {
        var known = new Dictionary<string, AssetFile>(StringComparer.OrdinalIgnoreCase);
        foreach (var file in files)
        {
            if (file.Root.Length == 0 || file.Root != "scene" && AssetReaders.Choose(file, null) == typeof(TextAsset)) continue;
            var key = (file.Root == "scene" ? "scene " : "") + file.Name;
            if (!known.TryAdd(key, file)) throw new SceneFault(file.Path, 1, $"{known[key].Path} has the same name");
        }
    }
}
