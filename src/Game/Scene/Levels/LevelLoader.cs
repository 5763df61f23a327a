namespace DEZidaz;

using System.Text.Json;

/// <summary>
/// Level loader for mini-games with a level file (JSON): picks a level by difficulty or index and places its objects in the scene.
/// </summary>
public class LevelLoader
{
    private const string Ending = ".json";

    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        RespectNullableAnnotations = true,
    };

    private SceneObject? mParent;
    private Action<bool>? mOnLevelLoaded;
    private int mObjectsToLoadCount;

    /// <summary>
    /// Builds one of the levels of a difficulty, or else of the next harder one. The callback is called once, with whether there is a
    /// level.
    /// </summary>
    public void InstantiateLevelByDifficulty(
        SceneObject inParent,
        string inFile,
        int inDifficulty,
        Action<bool>? inOnLevelLoaded
    ) => LoadFile(inParent, inFile, levels => Choose(levels, inDifficulty), inOnLevelLoaded);

    public void InstantiateLevelByIndex(
        SceneObject inParent,
        string inFile,
        int inIndex,
        Action<bool>? inOnLevelLoaded
    ) => LoadFile(inParent, inFile, levels => levels.ElementAtOrDefault(inIndex), inOnLevelLoaded);

    public void InstantiateLevel(SceneObject inParent, LevelInfo? inLevel, Action<bool>? inOnLevelLoaded)
    {
        mParent = inParent;
        mOnLevelLoaded = inOnLevelLoaded;
        mObjectsToLoadCount = inLevel?.ObjectProperties.Count ?? 0;
        if (inLevel == null || mObjectsToLoadCount == 0)
        {
            inOnLevelLoaded?.Invoke(inLevel != null);
            return;
        }
        foreach (var thing in inLevel.ObjectProperties)
        {
            if (thing.BundleLocation.Split('/') is [var folder, var archive, var asset])
                ResourceManager.LoadAssetFromBundle(
                    $"{folder}/{archive}",
                    asset,
                    Loaded<Template>.Then(template => OnTemplateLoaded(thing, template)),
                    typeof(Template)
                );
            else
                Miss(thing.BundleLocation);
        }
    }

    /// <summary>Returns a random level of this difficulty, or else of the next harder one; null if there is none.</summary>
    internal static LevelInfo? Choose(List<LevelInfo> levels, int difficulty)
    {
        var possible = levels
            .Where(level => level.LevelDifficulty >= difficulty)
            .GroupBy(level => level.LevelDifficulty)
            .MinBy(group => group.Key)
            ?.ToArray();
        return possible?[Chance.Range(0, possible.Length)];
    }

    private void LoadFile(
        SceneObject parent,
        string file,
        Func<List<LevelInfo>, LevelInfo?> choose,
        Action<bool>? onLoaded
    )
    {
        if (!file.EndsWith(Ending, StringComparison.OrdinalIgnoreCase))
            file += Ending;
        ResourceManager.Load(
            file,
            Loaded<object>.Then(found => InstantiateLevel(parent, choose(Read(found)), onLoaded)),
            ResourceType.TEXT_ASSET
        );
    }

    // A file with null entries counts as damaged, like one that isn't valid JSON.
    private static List<LevelInfo> Read(object? file)
    {
        try
        {
            var levels = JsonSerializer
                .Deserialize<Levels>((file as TextAsset)?.Text ?? file as string ?? "{}", Options)
                ?.LevelList
                ?? [];
            return levels.TrueForAll(level => level?.ObjectProperties.Contains(null!) == false) ? levels : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private void OnTemplateLoaded(ObjectProperties thing, Template? template)
    {
        if (template == null)
        {
            Miss(thing.BundleLocation);
            return;
        }
        if (mParent != null)
            thing.Place(template.Copy(mParent));
        CountDown();
    }

    /// <summary>Counts an object that can't be loaded as done, so that the level starts without it.</summary>
    private void Miss(string address)
    {
        Log.Warn($"Data from '{address}' Could Not Be Loaded!");
        CountDown();
    }

    private void CountDown()
    {
        if (--mObjectsToLoadCount == 0)
            mOnLevelLoaded?.Invoke(true);
    }
}
