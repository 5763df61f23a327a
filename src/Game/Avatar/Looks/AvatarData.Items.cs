namespace DEZidaz;

/// <summary>Dresses a figure with items and outfits, whose definitions arrive in any order.</summary>
public partial class AvatarData
{
    internal const string GroupParent = "GroupParent";

    // Attributes of an item that its wearer doesn't take over.
    private static readonly string[] NotWorn = ["Gender", "New"];

    /// <summary>The part that an item dresses: its first category that names one.</summary>
    public static string GetItemPartType(ItemData? item) =>
        (item?.Category ?? [])
            .Select(category => GetPartType(category.CategoryId))
            .FirstOrDefault(type => type.Length > 0)
        ?? "";

    /// <summary>Whether the child wears something that it owns of a category.</summary>
    public static bool HasItemOfCategory(int categoryID, string partType) =>
        pInstanceInfo.mInstance is { } own
        && CommonInventoryData.pInstance is { } inventory
        && own.Parts.Any(part =>
            (partType.Length == 0 || part.PartType == partType)
            && inventory.GetItemDataFromGeometry(part.Geometries?.OfType<string>().ToArray(), categoryID) != null
        );

    public static void SetAttributes(InstanceInfo instance, string type, ItemAttribute[]? attributes) =>
        SetAttributes(
            instance,
            type,
            [
                .. (attributes ?? [])
                    .Where(one => !NotWorn.Contains(one.Key))
                    .Select(one => new AvatarPartAttribute { Key = one.Key, Value = one.Value }),
            ]
        );

    public static void SetAttributes(string type, ItemAttribute[]? attributes) =>
        SetAttributes(pInstanceInfo, type, attributes);

    /// <summary>Puts items on; the look is sent to the server if it shall be saved.</summary>
    public static void SetPartsByItemIDs(InstanceInfo instance, int[] itemIDs, bool save)
    {
        var outfit = new Outfit(instance, save, isGroup: false);
        outfit.Load(itemIDs);
    }

    /// <summary>Puts on an outfit: an item and its members. What was only tried on is taken off first.</summary>
    public static void SetGroupPart(InstanceInfo instance, int itemID, bool save = false)
    {
        if (!instance.pIsReady)
            return;
        RestoreDefault(instance);
        instance.mParentItemID = itemID;
        new Outfit(instance, save, isGroup: true).Load([itemID]);
    }

    public static void SetGroupPart(int itemID, bool save = false) => SetGroupPart(pInstanceInfo, itemID, save);

    /// <summary>Puts an item into the child's right hand, for good.</summary>
    public static void AttachRightHandProp(int itemID) => SetPartsByItemIDs(pInstanceInfo, [itemID], true);

    /// <summary>"bundle/asset" of an item's "folder/bundle/asset"; empty for anything else.</summary>
    internal static string NameInRecord(string? path) =>
        path?.Split('/') is [_, var archive, var asset] ? $"{archive}/{asset}" : "";

    /// <summary>Items on their way to a figure. A newer outfit for the same figure takes over.</summary>
    private sealed class Outfit
    {
        private readonly InstanceInfo mFigure;
        private readonly bool mIsGroup;

        public Outfit(InstanceInfo figure, bool save, bool isGroup)
        {
            mFigure = figure;
            mIsGroup = isGroup;
            (figure.mSave, figure.mBundlesReady, figure.mOutfit) = (save, false, this);
            figure.mAssetsToDownload.Clear();
        }

        public void Load(int[] ids)
        {
            mFigure.mNumItemToBeLoaded = ids.Length;
            if (ids.Length == 0)
                Finish();
            foreach (var id in ids)
                ItemData.Load(id, OnItemLoaded, null);
        }

        // An item that doesn't exist counts, too: nobody waits for it for ever.
        private void OnItemLoaded(int itemID, ItemData? item, object? userData)
        {
            if (!ReferenceEquals(mFigure.mOutfit, this))
                return;
            if (item != null)
                PutOn(item);
            if (
                mIsGroup
                && itemID == mFigure.mParentItemID
                && item?.Relationship?.Where(link => link.Type == GroupParent).Select(link => link.ItemId).ToArray()
                    is { Length: > 0 } members
            )
                Load(members);
            else if (--mFigure.mNumItemToBeLoaded <= 0)
                Finish();
        }

        private void PutOn(ItemData item)
        {
            var type = GetItemPartType(item);
            mFigure.mBundlesReady = true;
            SetSlot(type, item.AssetName, 0);
            SetSlot(type, item.Geometry2, 1);
            SetAttributes(mFigure, type, item.Attribute);
            var style = item.GetTextureNameNoPath(pTextureSettings.TEXTURE_TYPE_STYLE);
            if (GetPart(mFigure, type) is { } part)
            {
                part.Textures = With(part.Textures, style.Length > 0 ? style : AvatarDataPart.Bare, 0);
                part.AddBundles(mFigure.mAssetsToDownload);
            }
            mFigure.mBundlesReady = false;
        }

        private void SetSlot(string type, string? path, int index)
        {
            if (string.IsNullOrEmpty(path))
                return;
            if (AvatarDataPart.IsBare(path))
            {
                if (mIsGroup)
                    SetGeometrySaveDefault(mFigure, type, AvatarDataPart.Bare, index);
            }
            else if (NameInRecord(path) is { Length: > 0 } name)
                SetGeometrySaveDefault(mFigure, type, name, index);
        }

        private void Finish()
        {
            mFigure.mOutfit = null;
            mFigure.mBundlesReady = true;
            if (mFigure.mSave)
            {
                mFigure.mSave = false;
                Save();
            }
            if (mFigure.mAssetsToDownload.Count == 0)
                return;
            mFigure.mBundlesReady = false;
            mFigure.LoadBundles();
        }
    }

    public partial class InstanceInfo
    {
        internal object? mOutfit;
    }
}
