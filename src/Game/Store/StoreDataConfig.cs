namespace DEZidaz.Store;

/// <summary>Configuration of all stores: their pages, texts and voice-overs.</summary>
public class StoreDataConfig : SettingsAsset
{
    public StoreText _StoreLocaleTexts = new();

    /// <summary>Stores in the order of their buttons.</summary>
    public StoreInfo[] _StoreData = [];

    public StoreInfo? FindStore(string inName) => Array.Find(_StoreData, store => store._Name == inName);

    public StoreInfo? FindStore(int inStoreID) => Array.Find(_StoreData, store => store._IDs.Contains(inStoreID));
}
