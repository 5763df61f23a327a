namespace DEZidaz.Store;

/// <summary>Opens a store from anywhere: over the current scene, or in a scene of its own.</summary>
public static class StoreLoader
{
    public const string STORE_OBJECT_NAME = "PfUiStores";

    static StoreLoader() =>
        Stage.Resetting += () =>
        {
            OnStoreLoadInitiated = null;
            OnStoreLoaded = null;
            pReturnLevel = "";
        };

    /// <summary>Raised before a store loads; true if it opens over the current scene.</summary>
    public static event Action<bool>? OnStoreLoadInitiated;

    /// <summary>Raised with the store's screen, or with null after an error.</summary>
    public static event Action<ResourceLoadEvent, UIStore?>? OnStoreLoaded;

    /// <summary>Scene from which the child came to the store's own scene.</summary>
    internal static string pReturnLevel { get; private set; } = "";

    public static void Load(string inResourceKey, Selection inSelection, UILoadOptions inOption) =>
        Load(inResourceKey, inSelection._Store, inSelection._Category, inOption);

    /// <summary>Opens a store and a category. If they are empty, the child chooses the store, and the store the category.</summary>
    public static void Load(string inResourceKey, string inStore, string inCategory, UILoadOptions inOption)
    {
        UIStore._EnterStoreName = inStore;
        UIStore._EnterCategoryName = inCategory;
        var isHere = MobileUtilities.CanLoadInCurrentScene(UiType.Store, inOption);
        OnStoreLoadInitiated?.Invoke(isHere);
        if (!isHere && GameConfig.GetKeyData("StoreScene") is { Length: > 0 } scene)
        {
            pReturnLevel = ResourceManager.pCurrentLevel;
            ResourceManager.LoadLevel(scene);
            return;
        }
        ObjectTemplateLoader.Load(
            GetStoreAssetPath(inResourceKey),
            (store, _) =>
            {
                if (store != null)
                    store.Name = STORE_OBJECT_NAME;
                var screen = store == null ? null : store.GetBelow<UIStore>();
                OnStoreLoaded?.Invoke(screen == null ? ResourceLoadEvent.ERROR : ResourceLoadEvent.COMPLETE, screen);
                if (screen == null)
                    UIStore.TellClosed();
            },
            true
        );
    }

    public static string GetStoreAssetPath(string inResourceKey) =>
        GameConfig.GetKeyData(inResourceKey.Length > 0 ? inResourceKey : "Store") ?? "";

    /// <summary>True if the aspect ratio is greater than 3:2.</summary>
    public static bool IsWideDisplay() => Camera.Main is { } camera && Math.Round(camera.Aspect * 100) / 100 > 1.5;

    /// <summary>Store and category to open.</summary>
    [SceneRecord]
    public class Selection
    {
        public string _Store = "";

        /// <summary>Empty for the store's default.</summary>
        public string _Category = "";
    }
}
