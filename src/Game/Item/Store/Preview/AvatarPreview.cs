/*
 * Builds a figure under _Marker from a clone of the player's avatar data and puts the page's items
 * on it. After a purchase, OnPurchaseItem applies the item to the real data and saves it.
 */
namespace DEZidaz.Store;

/// <summary>A figure that looks like the child and tries things on; the child itself only wears what was bought.</summary>
public class AvatarPreview : Component
{
    public Transform _Marker;

    private AvatarData.InstanceInfo? mLook;

    public SceneObject? pPreviewAvatar => mLook?.mAvatar;

    public void ShowPreview(StorePreviewPage page)
    {
        Reset();
        var template = Library.Load<Template>("PfAvatar");
        if (AvatarData.pInstanceInfo.mInstance is not { } own || template == null) return;
        // The clone keeps things tried on out of the data that is saved.
        mLook = new AvatarData.InstanceInfo { mAvatar = template.Copy(_Marker.Owner), mInstance = own.Clone(), mBundlesReady = true };
        foreach (var item in page.pItems) Wear(mLook, item.pItemData!);
        mLook.LoadBundlesAndUpdateAvatar();
    }

    public void OnPurchaseItem(int itemID) => ItemData.Load(itemID, (_, item, _) =>
    {
        var own = AvatarData.pInstanceInfo;
        if (item == null || own.mInstance == null || UIStorePreview.GetPreviewCategory(item) != StorePreviewCategory.Avatar) return;
        Wear(own, item);
        AvatarData.Save();
        // While the avatar is loading, the change is only stored and saved, and no second update
        // is started.
        if (own.mAvatar != null && !own.mLoading) own.LoadBundlesAndUpdateAvatar();
    }, null);

    /// <summary>What still loads for the figure finds nobody there.</summary>
    public void Reset()
    {
        Destroy(pPreviewAvatar);
        mLook = null;
    }

    /// <summary>
    /// Needs look.mInstance, which both callers check. The part is applied first; then the colors
    /// are read from the data, changed by the item and written back.
    /// </summary>
    private static void Wear(AvatarData.InstanceInfo look, ItemData item)
    {
        var type = AvatarData.GetItemPartType(item);
        new AvatarPartChanger { _PrtTypeName = type }.ApplySelection(look, item.AssetName, item);
        var colors = new CustomAvatarState();
        colors.FromAvatarData(look.mInstance!, true);
        colors.ApplyItem(item, type);
        colors.ToAvatarData(look);
    }
}
