namespace DEZidaz.Store;

/// <summary>The stores of the game, their pages, and what is said there.</summary>
public class StoreDataConfig : SettingsAsset
{
    public StoreText _StoreLocaleTexts = new();

    /// <summary>In the order of their buttons.</summary>
    public StoreInfo[] _StoreData = [];

    public StoreInfo? FindStore(string inName) => Array.Find(_StoreData, store => store._Name == inName);

    public StoreInfo? FindStore(int inStoreID) => Array.Find(_StoreData, store => store._IDs.Contains(inStoreID));
}
