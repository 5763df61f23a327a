namespace DEZidaz.Store;

/// <summary>Preview of clothes on a copy of the child's avatar. The avatar itself only wears what has been bought.</summary>
public class AvatarPreview : Component
{
    private const string Back = "Back";

    public Transform _Marker;
    public float _Scale = 1;

    private AvatarData.InstanceInfo? mLook;

    public SceneObject? pPreviewAvatar => mLook?.mAvatar;

    public static string GetCategoryPartName(StoreItemData? storeItemData) =>
        storeItemData == null ? "" : AvatarData.GetItemPartType(storeItemData._ItemData);

    public void ShowPreview(StorePreviewPage pageItem)
    {
        Reset();
        if (AvatarData.MakeTwin(_Marker.Owner, _Scale) is not { } look)
            return;
        mLook = look;
        var type = pageItem.pCurrentItemData is { } first ? AvatarData.GetItemPartType(first) : "";
        TakeOffHat(look, type);
        foreach (var item in pageItem.pPreviewItemList.pList)
            ApplyItem(look, item.pItemData!);
        look.LoadBundlesAndUpdateAvatar();
        // What is worn on the back is seen from behind.
        if (type == Back)
            look.mAvatar!.Transform.LocalRotation = Maths.Turn(0, 150, 0);
    }

    public virtual void OnPurchaseItem(ItemData itemData)
    {
        var own = AvatarData.pInstanceInfo;
        if (own.mInstance == null)
            return;
        TakeOffHat(own, AvatarData.GetItemPartType(itemData));
        Wear(own, itemData);
        AvatarData.Save();
        if (own.mAvatar != null && !own.mLoading)
            own.LoadBundlesAndUpdateAvatar();
    }

    /// <summary>Removes the copy. Parts that are still loading for it are ignored.</summary>
    public void Reset()
    {
        Destroy(pPreviewAvatar);
        mLook = null;
    }

    protected override void OnDestroy()
    {
        Reset();
        base.OnDestroy();
    }

    /// <summary>Takes off the hat if it would cover new hair.</summary>
    internal static void TakeOffHat(AvatarData.InstanceInfo look, string newType)
    {
        if (newType == AvatarData.pPartSettings.AVATAR_PART_HAIR)
            AvatarData.SetGeometry(look, AvatarData.pPartSettings.AVATAR_PART_HAT, AvatarDataPart.Bare, 0);
    }

    private static void Wear(AvatarData.InstanceInfo look, ItemData item)
    {
        var type = AvatarData.GetItemPartType(item);
        new AvatarPartChanger { _PrtTypeName = type }.ApplySelection(look, item.AssetName, item);
        var colors = new CustomAvatarState();
        colors.FromAvatarData(look.mInstance!, true);
        colors.ApplyItem(item, type);
        colors.ToAvatarData(look);
    }

    // Also puts on the items that belong to this one.
    private void ApplyItem(AvatarData.InstanceInfo look, ItemData item)
    {
        Wear(look, item);
        foreach (var link in item.Relationship ?? [])
        {
            var isNow = true;
            ItemData.Load(
                link.ItemId,
                (_, other, _) =>
                {
                    if (look != mLook || other == null || AvatarData.GetItemPartType(other).Length == 0)
                        return;
                    Wear(look, other);
                    if (!isNow)
                        look.LoadBundlesAndUpdateAvatar();
                },
                null
            );
            isNow = false;
        }
    }
}
