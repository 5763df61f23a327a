namespace DEZidaz;

/// <summary>
/// Puts items into a figure's record as their definitions arrive, in any order, and dresses the figure after the last one. A newer outfit
/// for the same figure replaces this one.
/// </summary>
internal sealed class OutfitLoader
{
    private readonly AvatarData.InstanceInfo mFigure;
    private readonly bool mIsGroup;

    /// <param name="isSaved">Saves the look in the end.</param>
    /// <param name="isGroup">True if the first item is an outfit, whose members are loaded, too.</param>
    public OutfitLoader(AvatarData.InstanceInfo figure, bool isSaved, bool isGroup)
    {
        mFigure = figure;
        mIsGroup = isGroup;
        figure.mSave = isSaved;
        figure.mBundlesReady = false;
        figure.mOutfit = this;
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

    // An item that doesn't exist is counted, too; otherwise the outfit would never be complete.
    private void OnItemLoaded(int itemID, ItemData? item, object? userData)
    {
        if (!ReferenceEquals(mFigure.mOutfit, this))
            return;
        if (item != null)
            PutOn(item);
        if (
            mIsGroup
            && itemID == mFigure.mParentItemID
            && item
                ?.Relationship?.Where(link => link.Type == AvatarData.GroupParent)
                .Select(link => link.ItemId)
                .ToArray()
                is { Length: > 0 } members
        )
            Load(members);
        else if (--mFigure.mNumItemToBeLoaded <= 0)
            Finish();
    }

    private void PutOn(ItemData item)
    {
        var type = AvatarData.GetItemPartType(item);
        mFigure.mBundlesReady = true;
        SetSlot(type, item.AssetName, 0);
        SetSlot(type, item.Geometry2, 1);
        AvatarData.SetAttributes(mFigure, type, item.Attribute);
        var style = item.GetTextureNameNoPath(AvatarData.pTextureSettings.TEXTURE_TYPE_STYLE);
        if (AvatarData.GetPart(mFigure, type) is { } part)
        {
            part.SetTexture(0, style.Length > 0 ? style : AvatarDataPart.Bare);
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
                AvatarData.SetGeometrySaveDefault(mFigure, type, AvatarDataPart.Bare, index);
        }
        else if (AvatarData.NameInRecord(path) is { Length: > 0 } name)
            AvatarData.SetGeometrySaveDefault(mFigure, type, name, index);
    }

    private void Finish()
    {
        mFigure.mOutfit = null;
        mFigure.mBundlesReady = true;
        if (mFigure.mSave)
        {
            mFigure.mSave = false;
            AvatarData.Save();
        }
        if (mFigure.mAssetsToDownload.Count == 0)
            return;
        mFigure.mBundlesReady = false;
        mFigure.LoadBundles();
    }
}
