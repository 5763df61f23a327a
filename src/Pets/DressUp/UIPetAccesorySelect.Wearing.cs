namespace DEZidaz.Pet;

using DEZidaz.CommonInventory;

/// <summary>Putting accessories on: select, load, apply and save.</summary>
public partial class UIPetAccesorySelect
{
    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        if (
            widget == null
            || mPet == null
            || fromUI == m_UIPetAccesoryCategoryMenu
            || widget == mSelectedItem
            || widget.pData is not InventorySelectItemData entry
        )
            return;
        var former = mSelectedItem;
        if (former != null)
        {
            if (former.pData is InventorySelectItemData worn && worn.pItemID == entry.pItemID)
                return;
            // An item that was only borrowed from another pet is still worn by that pet, so it stays marked.
            UIPetAccesorySelectMenu.Mark(former, Things.pInactivePetData != null);
        }
        base.OnSelected(widget, fromUI);
        if (pIsLed)
            m_TutorialManager!.TutorialManagerAsyncMessage("AccessorySelected");
        if (!pIsLed)
            m_UIPetAccesoryCategoryMenu.pState = WidgetState.INTERACTIVE;
        var type = GetCurrentAccesoryType();
        if (type is RaisedPetAccType.Texture or RaisedPetAccType.Stamp && !ChooseTexture(entry, type))
            return;
        if (entry.pItemData.Texture is not { Length: > 0 })
            entry.pTextResName = "";
        if (entry.pPrefResName == Nothing)
        {
            entry.pTextResName = "";
            RemoveAccessory();
            return;
        }
        // Whoever puts a hat on before the tutorial could start needs none; it would only lock the other tabs.
        if (type == RaisedPetAccType.Hat && !pIsLed && m_TutorialManager != null)
            UserState.AddTutorial(m_TutorialManager._TutIndexKeyName);
        mLoadingData = true;
        pState = WidgetState.DISABLED;
        // Update polls until both assets have loaded. If one of them can't be loaded, the former item stays selected.
        mTemplateResourceData.Init(KeepFormer, entry.pPrefResName);
        mTextureResourceData.Init(KeepFormer, entry.pTextResName);
        Load(mTemplateResourceData);
        Load(mTextureResourceData);

        void KeepFormer(ItemResNameData resource)
        {
            if (resource.IsDataLoaded() || !mLoadingData)
                return;
            EndLoading();
            mSelectedItem = former;
            Things.pSelectedWidget = former;
            UIPetAccesorySelectMenu.Mark(
                former,
                former != null && former.pData is InventorySelectItemData worn && worn.pPrefResName != Nothing
            );
        }
    }

    public void RemoveAccessory()
    {
        RemoveItem();
        mPet!.SetAccessory(GetCurrentAccesoryType(), null, null);
        // The other pet keeps an item that was only tried on here.
        Things.pInactiveRaisedPet = null;
        Things.pInactivePetData = null;
        mChanged = true;
        Keep();
    }

    public void RemoveItem()
    {
        if (mPet!.GetAccessoryObject(GetCurrentAccesoryType()) is { } worn)
            Destroy(worn);
    }

    public void OnDataReady()
    {
        if (mSelectedItem == null || mPet == null)
            return;
        var template = mTemplateResourceData._Prefab;
        var texture = mTextureResourceData._Texture;
        var type = GetCurrentAccesoryType();
        if (template == null && texture == null)
            return;
        RemoveItem();
        var thing = template == null ? null : template.Copy();
        if (thing != null && texture != null)
            Utilities.SetObjectTexture(thing, 0, texture);
        mPet.SetAccessory(type, thing, texture);
        mPet.PlayAnim(mPet.GetAccAnimName(type));
        Things.OnAccessoryApplied(type);
        mChanged = true;
        // If the item belongs to another pet, don't save until the child has made its final choice.
        if (Things.pInactiveRaisedPet == null && Things.pInactivePetData == null)
            Keep();
    }

    /// <summary>Saves the current pet, and the other one if an item has moved between them.</summary>
    public void SaveSelection()
    {
        if (Keep())
            ClearSelection();
    }

    protected override void OnQuit() => Keep();

    private bool Keep()
    {
        if (
            !mChanged
            || mSelectedItem == null
            || mSelectedItem.pData is not InventorySelectItemData chosen
            || mPet == null
            || mPet.pData is not { } data
        )
            return false;
        var type = GetCurrentAccesoryType();
        data.SetAccessory(
            type,
            chosen.pPrefResName,
            chosen.pTextResName ?? "",
            chosen.pPrefResName == Nothing ? 0 : chosen.pItemID
        );
        data.SaveDataReal();
        if (Things.pInactiveRaisedPet is { } other)
        {
            var worn = other.GetAccessoryObject(type);
            other.SetAccessory(type, null, null);
            if (worn != null)
                Destroy(worn);
        }
        if (Things.pInactivePetData is { } former)
        {
            former.RemoveAccessory(type);
            former.SaveDataReal();
        }
        Things.pInactiveRaisedPet = null;
        Things.pInactivePetData = null;
        mChanged = false;
        return true;
    }

    public void GoToStore()
    {
        if (!Utilities.IsConnectedToWWW())
        {
            ConnectivityMonitor.ForceCheck();
            return;
        }
        StoreLoader.OnStoreLoaded += OnStoreObjectLoaded;
        if (mCurTabInfo != null)
            m_StoreToLoad._Category = $"{mCurTabInfo._AccesoryType}";
        StoreLoader.Load(m_StoreResourcePathKey, m_StoreToLoad, m_UILoadOptions);
    }

    public void OnStoreObjectLoaded(ResourceLoadEvent inEvent, UIStore? inStore)
    {
        SaveSelection();
        StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
        UIStore.OnStoreClosed += OnStoreClosed;
    }

    /// <summary>Called when the shop closes; shows new purchases.</summary>
    public void OnStoreClosed()
    {
        UIStore.OnStoreClosed -= OnStoreClosed;
        if (mCurTabInfo != null)
            Things.SetCategory(mCurTabInfo._CategoryIDs, true);
    }

    private static void Load(ItemResNameData resource)
    {
        if (!resource.IsDataLoaded())
            resource.LoadData();
    }

    private void EndLoading()
    {
        mLoadingData = false;
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>Picks the item's texture for this kind of pet. Returns false for a stamp without one.</summary>
    private bool ChooseTexture(InventorySelectItemData entry, RaisedPetAccType type)
    {
        if (entry.pItemData.Texture is not { Length: > 0 } textures)
        {
            ZVDebug.LogError(" no texture data ");
            return true;
        }
        var own = Array.Find(textures, texture =>
            string.Equals(texture.TextureTypeName, mPet!.GetTextureType(), StringComparison.OrdinalIgnoreCase)
        );
        if (own == null && type == RaisedPetAccType.Stamp)
            return false;
        if (own == null)
            ZVDebug.LogError("Texture for redode type not found :" + mPet!.GetTextureType());
        entry.pTextResName = (own ?? textures[0]).TextureName;
        return true;
    }
}
