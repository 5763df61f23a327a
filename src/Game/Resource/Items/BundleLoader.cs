namespace DEZidaz;

using DEZidaz.Content.Util;

/// <summary>
/// Loads the archives behind a list, named individually or by a workbook's main table, and extracts their assets. Logs what is missing.
/// </summary>
public class BundleLoader
{
    private const string Busy = "Loading";

    private int mBundleCount;
    private int mFinished;

    public List<string> BundleNames { get; } = [];
    public List<Archive> Bundles { get; } = [];
    protected Table? pMainTable { get; private set; }

    public static Texture? LoadTexture(Archive? inBundle, string inName) => Load<Texture>(inBundle, inName);

    public static SoundClip? LoadAudioClip(Archive? inBundle, string inName) => Load<SoundClip>(inBundle, inName);

    public static Template? LoadGameObject(Archive? inBundle, string inName) => Load<Template>(inBundle, inName);

    /// <summary>Lazy loading: loads the items that come into view. Each must have a <see cref="BundleItemData"/> as its data.</summary>
    public static void SetVisibleRangeStatic(UIMenu inMenu, int inFirst, int inCount)
    {
        var items = inMenu.pChildWidgets;
        for (var i = Math.Max(inFirst, 0); i < Math.Min(inFirst + inCount, items.Count); i++)
        {
            if (items[i].pData is not BundleItemData data)
                Log.Info($"Item {items[i].Name} at index = {i} missing user data");
            else if (data.IsNotLoaded())
                data.LoadResource();
        }
    }

    /// <summary>Returns the busy cursor as a placeholder for an item that is still loading.</summary>
    public static UIWidget? GetLoadingItemStatic(BundleItemData? inData)
    {
        UICursorManager.SetCursor(Busy, true);
        var item = UICursorManager.GetCursorItem();
        if (item == null)
            return null;
        item.pVisible = true;
        item.pState = WidgetState.NOT_INTERACTIVE;
        if (inData != null)
            item.pData = inData;
        return item;
    }

    public void SetVisibleRange(UIMenu inMenu, int inFirst, int inCount) =>
        SetVisibleRangeStatic(inMenu, inFirst, inCount);

    public bool IsLoading() => mFinished < mBundleCount;

    public void LoadMainTable(string inURL, string inTableName) =>
        ResourceManager.Load(
            inURL,
            Loaded<object>.Then(loaded =>
            {
                if (loaded is null)
                    return;
                var reader = new TableXMLReader();
                reader.LoadString($"{loaded}");
                pMainTable = reader[inTableName];
                if (pMainTable == null)
                    Log.Info($"!! Main table {inTableName} load failed.");
                OnMainTableLoaded();
            })
        );

    /// <summary>Adds an archive to the list, unless it is already there.</summary>
    public void ProcessBundle(string inName)
    {
        if (!BundleNames.Contains(inName))
            BundleNames.Add(inName);
    }

    public void CreateAndLoadBundleList()
    {
        mBundleCount = BundleNames.Count;
        mFinished = 0;
        Bundles.Clear();
        if (mBundleCount == 0)
            OnAllBundlesLoaded();
        foreach (var name in BundleNames.ToArray())
            ResourceManager.Load(
                name,
                Loaded<Archive>.Then(bundle => OnBundle(name, bundle)),
                ResourceType.ASSET_BUNDLE
            );
    }

    public Archive? FindBundle(string inName)
    {
        var bundle = ResourceManager.Load(inName, null, ResourceType.ASSET_BUNDLE) as Archive;
        if (bundle == null)
            Log.Info($"Bundle [{inName}] not loaded yet.");
        return bundle;
    }

    /// <summary>True if a record of the main table gets an item in the list.</summary>
    public virtual bool IsRecordInMenu(Table.Record inRecord) => true;

    protected virtual void OnMainTableLoaded() => CreateAndLoadBundleList();

    protected virtual void OnAllBundlesLoaded() { }

    // An archive that fails to load counts as well, so that the list can go on without it.
    private void OnBundle(string address, Archive? bundle)
    {
        if (bundle != null)
            Bundles.Add(bundle);
        else
            Log.Info("Can not down load bundle ==> " + address);
        if (++mFinished == mBundleCount)
            OnAllBundlesLoaded();
    }

    private static T? Load<T>(Archive? bundle, string name)
        where T : Asset
    {
        if (name.Length == 0)
            return null;
        if (bundle == null)
        {
            Log.Info($"Bundle for {name} not loaded yet.");
            return null;
        }
        var asset = bundle.Load<T>(name);
        if (asset == null)
            Log.Info(
                typeof(T) == typeof(Texture)
                    ? $"Resource [{name}] doesn't exist in bundle {bundle.Name}"
                    : $"Resource [{name}] doesn't exist."
            );
        return asset;
    }
}
