namespace Zidaz.Content;

/// <summary>Loads every scene, template and settings file as the game would and collects the first fault of each.</summary>
internal sealed class ContentCheck(Delivery delivery)
{
    private readonly Dictionary<string, AssetFile> mNamed = new(StringComparer.OrdinalIgnoreCase);
    private readonly NeededFields mNeeded = new();

    public void Run(List<AssetFile> files, List<SceneFault> faults)
    {
        Library.IsChecking = true;
        Library.Referred += delivery.Refer;
        foreach (var file in files)
        {
            try
            {
                Check(file);
            }
            catch (Exception e)
            {
                var fault = e as SceneFault ?? new SceneFault(file.Path, 1, e.GetBaseException().Message);
                // A broken template breaks all who use it.
                if (!faults.Exists(known => known.Message == fault.Message))
                    faults.Add(fault);
            }
        }
        faults.AddRange(mNeeded.Check());
    }

    private void Check(AssetFile file)
    {
        if (file.Root == "scene")
        {
            mNeeded.Add(file, SceneReader.ReadScene(file));
            CheckName("scene " + file.Name, file);
        }
        else if (AssetReaders.IsStated(file))
        {
            if (file.Load(null) is Template template)
                mNeeded.Add(file, [template.Root]);
            CheckName(file.Name, file);
        }
        else if (file.Ending == ".xml")
        {
            file.ReadXml();
        }
    }

    /// <summary>Code finds these in their archive by their names alone.</summary>
    private void CheckName(string name, AssetFile file)
    {
        name = $"{delivery.PlaceOf(file)}: {name}";
        if (!mNamed.TryAdd(name, file))
            throw new SceneFault(file.Path, 1, $"{mNamed[name].Path} has the same name");
    }
}
