namespace Zidaz.Content;

/// <summary>Loads every scene, template and settings file as the game would and collects the first fault of each.</summary>
internal sealed class ContentCheck(Delivery delivery)
{
    private readonly Dictionary<string, AssetFile> mNamed = new(StringComparer.OrdinalIgnoreCase);

    public void Run(List<AssetFile> files, List<SceneFault> faults)
    {
        Library.IsChecking = true;
        Library.Referred += delivery.Refer;
        foreach (var file in files)
        {
            try { Check(file); }
            catch (SceneFault fault)
            {
                // A broken template breaks all who use it.
                if (!faults.Exists(known => known.Message == fault.Message)) faults.Add(fault);
            }
        }
    }

    private void Check(AssetFile file)
    {
        if (file.Root == "scene")
        {
            SceneReader.ReadScene(file);
            CheckName("scene " + file.Name, file);
        }
        else if (file.Root.Length > 0 && AssetReaders.Choose(file, null) != typeof(TextAsset))
        {
            file.Load(null);
            CheckName(file.Name, file);
        }
        else if (file.Ending == ".xml")
        {
            file.ReadXml();
        }
    }

    /// <summary>Code finds these by their names alone.</summary>
    private void CheckName(string name, AssetFile file)
    {
        if (!mNamed.TryAdd(name, file)) throw new SceneFault(file.Path, 1, $"{mNamed[name].Path} has the same name");
    }
}
