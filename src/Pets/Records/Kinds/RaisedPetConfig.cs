namespace DEZidaz.Pet;

/// <summary>All kinds of pets; comes once a run with the downloads.</summary>
public class RaisedPetConfig : SettingsAsset
{
    private const string ConfigKey = "RaisedPetConfig";

    public RaisedPetTypeInfo[] _PetTypes = [];

    static RaisedPetConfig() => Stage.Resetting += () => pInstance = null;

    [Living]
    public static RaisedPetConfig? pInstance
    {
        get => field.OrNull();
        private set;
    }

    /// <summary>Without kinds there are no pets: then nobody is told.</summary>
    public static void Init(Action? inReady) => Init(inReady, null);

    /// <summary>Exactly one of the two is called.</summary>
    public static void Init(Action? inReady, Action? inFailed)
    {
        if (pInstance != null)
        {
            inReady?.Invoke();
            return;
        }
        if (GameConfig.GetKeyData(ConfigKey)?.Split('/') is not [var place, var archive, var asset, ..])
        {
            ZVDebug.LogError("RaisedPetConfig asset url is missing in GameConfig!!!");
            inFailed?.Invoke();
            return;
        }
        ResourceManager.LoadAssetFromBundle(
            $"{place}/{archive}",
            asset,
            Loaded<RaisedPetConfig>.Then(config => Take(config, inReady, inFailed)),
            typeof(RaisedPetConfig)
        );
    }

    /// <summary>The first if two have the same number.</summary>
    public RaisedPetTypeInfo? FindRaisedPetTypeInfo(int inTypeID) =>
        Array.Find(_PetTypes, type => type._TypeID == inTypeID);

    public RaisedPetTypeInfo? FindRaisedPetTypeInfo(string inName) =>
        Array.Find(_PetTypes, type => type._Name == inName);

    /// <summary>-1 for none.</summary>
    public int FindRaisedPetTypeIDByTextureName(string inTextureTypeName, RaisedPetStage inStage)
    {
        var age = RaisedPetData.GetAgeIndex(inStage);
        return Array
            .Find(_PetTypes, type =>
                age < type._AgeData.Length
                && Array.Exists(type._AgeData[age]._PetResList, model => model._TextureTypeName == inTextureTypeName)
            )
            ?._TypeID
            ?? -1;
    }

    public void InitGrowthState()
    {
        foreach (var type in _PetTypes)
            if (type._GrowthStates.Length > 0)
                RaisedPetData.SetGrowthState(type._TypeID, type._GrowthStates);
    }

    private static void Take(RaisedPetConfig? config, Action? ready, Action? failed)
    {
        if (config == null)
        {
            ZVDebug.LogError("Failed downloading RaisedPetConfig asset!!!");
            failed?.Invoke();
            return;
        }
        pInstance = config;
        config.InitGrowthState();
        ready?.Invoke();
    }
}
