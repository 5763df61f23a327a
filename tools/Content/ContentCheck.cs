namespace Zidaz.Content;

/// <summary>Validator that loads every scene, template and settings file as the game would, and collects the first error of each.</summary>
internal sealed class ContentCheck(Delivery delivery)
{
    private readonly Dictionary<string, AssetFile> mNamed = new(StringComparer.OrdinalIgnoreCase);
    private readonly NeededFields mNeeded = new();

    public void Run(List<AssetFile> files, List<SceneFileException> faults)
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
                var fault =
                    e as SceneFileException ?? new SceneFileException(file.Path, 1, e.GetBaseException().Message);
                // A broken template causes the same error in all files that use it.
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
        else if (AssetReaders.IsSceneFormat(file))
        {
            if (file.Load(null) is Template template)
                mNeeded.Add(file, [template.Root]);
            CheckName(file.Name, file);
        }
        else if (file.Extension == ".xml")
        {
            file.ReadXml();
        }
    }

    /// <summary>Reports duplicate names in an archive, since code finds these files by name alone.</summary>
    private void CheckName(string name, AssetFile file)
    {
        name = $"{delivery.PlaceOf(file)}: {name}";
        if (!mNamed.TryAdd(name, file))
            throw new SceneFileException(file.Path, 1, $"{mNamed[name].Path} has the same name");
    }
}
