/*
 * Loads the table of pet kinds from an asset bundle and keeps it in one static instance, where
 * other code looks up kinds by ID, name or texture. Init reads the bundle's address from
 * GameConfig, so that has to be available first, and passes the loaded asset to Take. A reset of
 * the stage drops the instance, after which the next Init loads it again.
 */
namespace DEZidaz.Pet;

/// <summary>Configuration of all kinds of pets; loaded once per run.</summary>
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

    /// <summary>Loads the configuration. If that fails, the callback isn't called.</summary>
    public static void Init(Action? inReady) => Init(inReady, null);

    /// <summary>Loads the configuration; exactly one of the callbacks is called.</summary>
    public static void Init(Action? inReady, Action? inFailed)
    {
        if (pInstance != null)
        {
            inReady?.Invoke();
            return;
        }
        // The address needs at least three segments: "a/b/c" gives the bundle "a/b" and the asset
        // "c", and further segments are ignored. A missing key ends up here too, since null
        // doesn't match the pattern.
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

    /// <summary>Returns the first match if an ID is used twice.</summary>
    public RaisedPetTypeInfo? FindRaisedPetTypeInfo(int inTypeID) =>
        Array.Find(_PetTypes, type => type._TypeID == inTypeID);

    public RaisedPetTypeInfo? FindRaisedPetTypeInfo(string inName) =>
        Array.Find(_PetTypes, type => type._Name == inName);

    /// <summary>Returns -1 if there is no match.</summary>
    public int FindRaisedPetTypeIDByTextureName(string inTextureTypeName, RaisedPetStage inStage)
    {
        // The stage becomes an index into _AgeData. The length check must precede the access: at
        // index 3, a kind with three ages is skipped.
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
        // The instance and the growth states are set before the callback runs, since it may use
        // both.
        pInstance = config;
        config.InitGrowthState();
        ready?.Invoke();
    }
}
