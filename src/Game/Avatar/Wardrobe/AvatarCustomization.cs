/*
 * Puts a copy of the avatar template in the place of AvAvatar.pObject while the wardrobe is open,
 * and keeps the edited look beside it in a CustomAvatarState. LoadAvatarForPreview creates or
 * reuses the copy and ProcessLoadedAvatar swaps it in; SwapAvatars brings the old avatar back, and
 * SaveCustomAvatar calls it before writing the look to the record. Items reach the look through
 * ApplyItem, and the members of an outfit arrive later through OnItemDataReady. DoUpdate has to
 * run every tick: it waits for these members, then updates the shaders of a dirty look and calls
 * the callback that ApplyItems stored.
 */
namespace DEZidaz;

/// <summary>
/// Preview avatar of the wardrobe: replaces the child's own avatar while the wardrobe is open, shows every change, and in the end either
/// hands over its look or leaves everything as it was.
/// </summary>
public class AvatarCustomization
{
    private const string TemplateName = "PfAvatar";

    // Timeout in seconds, since an item that never arrives would leave the child waiting.
    private const double LongestWait = 10;

    private SceneObject? mPrevAvatar;
    private SceneObject? mSubstanceAvatar;
    private AvatarData? mAvatarDataInstance;
    /// <summary>
    /// Stays at the origin unless pPrevPosition is set before SwapAvatars.
    /// </summary>
    private Vector3 mPrevPosition;
    /// <summary>
    /// Edited look. It is null after ResetCustomAvatar; items, saving and shader updates then skip
    /// it until LoadAvatarForPreview builds a new one from mAvatarDataInstance.
    /// </summary>
    private CustomAvatarState? mCustomAvatar = new();
    /// <summary>
    /// Members of an outfit that are still awaited. Above zero, DoUpdate holds back both the
    /// shaders and the callback.
    /// </summary>
    private int mItemsToDownload;
    private Action? mOnItemsDownloaded;
    /// <summary>
    /// Record that UpdateGroupPart was given last; DoUpdate waits while it isn't ready. Null means
    /// that there is no record to wait for.
    /// </summary>
    private AvatarData.InstanceInfo? mInstanceInfo;
    private double mAskedAt;

    public AvatarCustomization()
    {
        if (AvatarData.pInstance is { } own)
            mCustomAvatar.FromAvatarData(own, true);
    }

    public CustomAvatarState? pCustomAvatar => mCustomAvatar;

    public SceneObject? pPrevAvatar => mPrevAvatar;

    /// <summary>Where the child's own avatar returns to.</summary>
    public Vector3 pPrevPosition
    {
        set => mPrevPosition = value;
    }

    public void SetAvatarData(AvatarData? data) => mAvatarDataInstance = data;

    public virtual void ResetCustomAvatar() => mCustomAvatar = null;

    public virtual void CacheTextures() => mCustomAvatar?.CacheState();

    public virtual SceneObject? LoadAvatarForPreview(
        bool isMale,
        string avatarName,
        Vector3 avatarPos,
        Vector3 avatarScale,
        out bool inFirstTime
    )
    {
        // Data from SetAvatarData replaces the look, including edits that weren't saved, on later
        // calls as well as on the first.
        if (mAvatarDataInstance != null)
        {
            mCustomAvatar = new CustomAvatarState();
            mCustomAvatar.FromAvatarData(mAvatarDataInstance, true);
        }
        inFirstTime = mSubstanceAvatar == null;
        if (inFirstTime)
        {
            if (ResourceManager.LoadAssetFromResources<Template>(TemplateName) is not { } template)
                return null;
            var own = AvAvatar.pObject;
            // ApplyCurrent runs while the copy is the current avatar. The old one is put back
            // right after it, because ProcessLoadedAvatar has to find it in AvAvatar.pObject to
            // remember it in mPrevAvatar.
            AvAvatar.pObject = mSubstanceAvatar = template.Copy();
            AvatarData.ApplyCurrent(mSubstanceAvatar);
            AvAvatar.pObject = own;
        }
        ProcessLoadedAvatar(mSubstanceAvatar!, isMale, inFirstTime, avatarName, avatarPos, avatarScale);
        return mSubstanceAvatar;
    }

    public virtual void ProcessLoadedAvatar(
        SceneObject inObject,
        bool inMale,
        bool inFirstTime,
        string avatarName,
        Vector3 pos,
        Vector3 scale
    )
    {
        foreach (var component in inObject.GetAll<Component>())
            if (component is AvatarProperties or AvatarController or AvatarSpellCast or Collider)
                component.Enabled = false;
        // The blob shadow of the feet would be projected onto the colliders for taps.
        foreach (var spot in inObject.GetAllBelow<Projector>())
            spot.Enabled = false;
        // When it is prepared again, it already stands in for the child's own avatar.
        if (AvAvatar.pObject != inObject)
        {
            AvAvatar.CacheAvatar();
            mPrevAvatar = AvAvatar.pObject;
        }
        if (mPrevAvatar != null)
            mPrevAvatar.Active = false;
        inObject.Name = avatarName;
        inObject.Transform.LocalScale = scale;
        // SetPosition is given no object, so the copy must be the current avatar before the call.
        AvAvatar.pObject = inObject;
        AvAvatar.SetPosition(pos);
        AvatarData.pInstanceInfo.mAvatar = inObject;
        AvAvatar.SetDisplayNameVisible(false);
        inObject.Active = true;
        // Makes the next DoUpdate that needn't wait put the look on the copy.
        if (mCustomAvatar != null)
            mCustomAvatar.mIsDirty = true;
    }

    public virtual void SwapAvatars()
    {
        // A second call ends here too: the first one has cleared mPrevAvatar, and LeaveAlone then
        // finds no copy to remove.
        if (mPrevAvatar == null || AvAvatar.pObject == null)
        {
            LeaveAlone();
            return;
        }
        var substitute = AvAvatar.pObject;
        mPrevAvatar.Active = true;
        // The old avatar becomes the current one before the substitute is destroyed, so that
        // AvAvatar.pObject isn't left pointing at a destroyed object, and before SetPosition,
        // which has to move the old avatar.
        AvAvatar.pObject = mPrevAvatar;
        StageObject.Destroy(substitute);
        mPrevAvatar = null;
        AvAvatar.SetPosition(mPrevPosition);
        AvatarData.pInstanceInfo.mAvatar = AvAvatar.pObject;
        DestroyCustomAvatar();
        // An avatar that was riding goes on riding.
        var isRiding = AvAvatar.pObject.Get<AvatarController>() is { pPlayerMounted: true };
        // A pet that is already tied to this avatar is left as it is; one that is tied to another
        // transform is given this one.
        if (isRiding && Companion.pCurrent is { } pet && pet.mAvatar != AvAvatar.pObject.Transform)
            pet.SetAvatar(AvAvatar.pObject.Transform, false, true);
    }

    /// <summary>Saves the edited look as the child's own.</summary>
    public virtual void SaveCustomAvatar()
    {
        // Comes first, so that pInstanceInfo.mAvatar is the child's own avatar again when the new
        // look is put on below. If LeaveAlone has cleared it instead, the look is saved but not
        // put on.
        SwapAvatars();
        mCustomAvatar?.ToAvatarData(AvatarData.pInstanceInfo);
        AvatarData.Save();
        AvatarData.pInstanceInfo.RemovePart();
        if (AvatarData.pInstanceInfo.mAvatar != null)
            AvatarData.pInstanceInfo.LoadBundlesAndUpdateAvatar();
    }

    /// <summary>Takes off the items that were only tried on.</summary>
    public virtual void RestoreAvatar(bool restoreAllTextures, bool isDirty)
    {
        // Has to come before the look is read anew from AvatarData.pInstance, which would
        // otherwise still contain the items that were tried on.
        AvatarData.RestoreDefault();
        if (mCustomAvatar == null || AvatarData.pInstance is not { } own)
            return;
        mCustomAvatar.FromAvatarData(own, true);
        if (AvAvatar.pObject != null)
            mCustomAvatar.UpdateShaders(AvAvatar.pObject, null);
        if (restoreAllTextures)
            mCustomAvatar.RestoreAll();
        if (isDirty)
            mCustomAvatar.mIsDirty = true;
    }

    public virtual void DestroyCustomAvatar()
    {
        StageObject.Destroy(mSubstanceAvatar);
        mSubstanceAvatar = null;
    }

    public virtual void DestroyPreviousAvatar() => StageObject.Destroy(mPrevAvatar);

    /// <summary>Loads the members of an outfit. Returns false for a single item.</summary>
    public bool ApplyItems(ItemData inItemData, bool restoreBeforeApply, Action? onItemsDownload)
    {
        // Links of other types don't make an outfit. An item without relationships gives null,
        // which the pattern below treats like an empty list.
        var members = inItemData
            .Relationship?.Where(link => link.Type == AvatarData.GroupParent)
            .Select(link => link.ItemId)
            .ToArray();
        if (members is not { Length: > 0 })
            return false;
        if (restoreBeforeApply)
            mCustomAvatar?.ToAvatarData(AvatarData.pInstanceInfo);
        // The child's own avatar glides with the wings that it wore last.
        if (
            inItemData.HasCategory(AvatarData.GetCategoryID(AvatarData.pPartSettings.AVATAR_PART_WING))
            && mPrevAvatar != null
            && mPrevAvatar.Get<AvatarController>() is { } controller
        )
            controller.SetLastEquippedFlightSuit(inItemData);
        UICursorManager.SetCursor("Loading", true);
        mOnItemsDownloaded = onItemsDownload;
        // The count is set before the first request, so that an answer that comes while the loop
        // still runs is counted too. With 3 members it goes from 3 to 0, and the third answer
        // restores the cursor; the callback follows in the next DoUpdate that finds the record
        // ready.
        mItemsToDownload = members.Length;
        mAskedAt = Clock.Real;
        foreach (var member in members)
            ItemData.Load(member, OnItemDataReady, null);
        // The flag can be set before the textures arrive, because DoUpdate doesn't look at it
        // until the count is zero.
        if (mCustomAvatar != null)
            mCustomAvatar.mIsDirty = true;
        return true;
    }

    public void ApplyItem(ItemData inItemData, Action? onItemsDownload)
    {
        // The item's own textures are set at once; those of its members follow as they load, if it
        // is an outfit.
        ApplyItem(inItemData, AvatarData.GetItemPartType(inItemData));
        ApplyItems(inItemData, false, onItemsDownload);
    }

    public void UpdateGroupPart(AvatarData.InstanceInfo instanceInfo, ItemData itemData, Action? onItemsDownload)
    {
        mInstanceInfo = instanceInfo;
        AvatarData.SetGroupPart(instanceInfo, itemData.ItemID);
        ApplyItem(itemData, onItemsDownload);
    }

    /// <summary>Applies only the textures of an item; its geometry comes from the tab in which it was chosen.</summary>
    public virtual void ApplyItem(ItemData inItem, string partName)
    {
        if (mCustomAvatar is not { } look)
            return;
        var part = AvatarData.pPartSettings;
        var own = CustomAvatarState.pCustomAvatarSettings;
        var kind = AvatarData.pTextureSettings;
        void Set(string type, string property, string picture) =>
            look.SetTextureData(type, property, inItem.GetTextureName(picture));

        // Scars, face decals and eyes are written to the head, under properties of their own, so
        // that choosing one keeps the others. For an item of the type head itself, no branch sets
        // anything.
        if (partName == part.AVATAR_PART_SCAR)
            Set(part.AVATAR_PART_HEAD, own.DECAL1, kind.TEXTURE_TYPE_STYLE);
        else if (partName == part.AVATAR_PART_FACE_DECAL)
            Set(part.AVATAR_PART_HEAD, own.DECAL2, kind.TEXTURE_TYPE_STYLE);
        else if (partName == part.AVATAR_PART_EYES)
        {
            Set(part.AVATAR_PART_HEAD, own.DETAILEYES, kind.TEXTURE_TYPE_STYLE);
            Set(part.AVATAR_PART_HEAD, own.EYEMASK, kind.TEXTURE_TYPE_MASK);
        }
        else if (partName != part.AVATAR_PART_HEAD)
        {
            // The style is stored under the plain part type and under the names of its instances 0
            // and 1, so it is found by any of the three.
            foreach (
                var type in (string[])
                    [partName, AvatarData.GetPartInstanceName(partName, 0), AvatarData.GetPartInstanceName(partName, 1)]
            )
                Set(type, own.DETAIL, kind.TEXTURE_TYPE_STYLE);
            // Only hair goes on from here, as it also has a mask and a highlight.
            if (partName != part.AVATAR_PART_HAIR)
                return;
            Set(partName, own.MASK, kind.TEXTURE_TYPE_MASK);
            Set(partName, own.HIGHLIGHT, kind.TEXTURE_TYPE_HIGHLIGHT);
        }
    }

    public void OnItemDataReady(int itemID, ItemData? dataItem, object? inUserData)
    {
        // A member that couldn't be loaded is skipped but still counted below, so that it doesn't
        // hold up the others. An answer after the timeout still sets its textures, while a count
        // of zero stays at zero.
        if (dataItem != null)
            ApplyItem(dataItem, AvatarData.GetItemPartType(dataItem));
        if (mItemsToDownload > 0 && --mItemsToDownload == 0)
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
    }

    public virtual void Update() => DoUpdate();

    /// <summary>Called once per tick while the wardrobe is open.</summary>
    public virtual void DoUpdate()
    {
        // Gives up on missing members: those that have arrived are shown, and the callback still
        // runs. The limit covers only the members, not a record that isn't ready.
        if (mItemsToDownload > 0 && Clock.Real - mAskedAt > LongestWait)
        {
            mItemsToDownload = 0;
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        }
        if (mInstanceInfo is { pIsReady: false } || mItemsToDownload > 0)
            return;
        if (mCustomAvatar is { mIsDirty: true } look && mSubstanceAvatar != null)
        {
            look.UpdateShaders(mSubstanceAvatar, null);
            look.mIsDirty = false;
        }
        // Cleared before the call, so that the callback runs once, and so that one that applies
        // another outfit can store a new callback without losing it.
        var callback = mOnItemsDownloaded;
        mOnItemsDownloaded = null;
        callback?.Invoke();
    }

    // There is no avatar to return to, for instance if the scene was started on its own.
    private void LeaveAlone()
    {
        // Acts only while the copy is the current avatar; another object in its place is left
        // alone.
        if (mSubstanceAvatar == null || AvAvatar.pObject != mSubstanceAvatar)
            return;
        AvAvatar.pObject = null;
        AvatarData.pInstanceInfo.mAvatar = null;
        DestroyCustomAvatar();
    }
}
