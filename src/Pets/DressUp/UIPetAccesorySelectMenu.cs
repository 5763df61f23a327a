namespace DEZidaz.Pet;

using DEZidaz.CommonInventory;

/// <summary>
/// Menu of the accessories that the child owns. An item can be worn by one pet at a time, and is marked while it is
/// worn.
/// </summary>
public class UIPetAccesorySelectMenu : UIInventorySelectMenu
{
    private const string Worn = "IcoEquiped";
    private const string Nothing = "NULL";

    public TutorialManagerDressUpZVQ? m_TutorialManager;

    // Number of marks still to be shown, by item ID.
    private readonly Dictionary<int, int> mAppliedItemsIdDic = [];
    private RaisedPet?[] mRaisedPets = [];

    /// <summary>The pet that was wearing the item which has just been put on the current pet.</summary>
    [NotInScene, Living]
    public RaisedPet? pInactiveRaisedPet
    {
        get => field.OrNull();
        set;
    }

    [NotInScene]
    public RaisedPetData? pInactivePetData { get; set; }

    public void SetRaisedPetArray(RaisedPet?[] inPets) => mRaisedPets = inPets;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        OnMenuItemsInfoLoaded += OnMenuLoaded;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        OnMenuItemsInfoLoaded -= OnMenuLoaded;
    }

    public override void AddInventoryMenuWidget(ItemData item, int quantity, int userInventoryID)
    {
        if (IsForCurrentPet(item))
            base.AddInventoryMenuWidget(item, quantity, userInventoryID);
    }

    public void OnMenuLoaded(List<ItemInfo> inItems)
    {
        mAppliedItemsIdDic.Clear();
        foreach (var item in inItems.Select(info => info._Item))
            if (IsForCurrentPet(item) && item.AssetName != Nothing && CountWearers(item.ItemID) is > 0 and var wearers)
                mAppliedItemsIdDic.TryAdd(item.ItemID, wearers);
        // Bundled items have already loaded.
        foreach (var widget in pChildWidgets)
            if (widget.pData is InventorySelectItemData { pIsReady: true } entry)
                MarkWorn(entry);
    }

    public override void OnItemLoaded(InventorySelectItemData entry)
    {
        base.OnItemLoaded(entry);
        if (m_TutorialManager != null && !m_TutorialManager.TutorialComplete())
            m_TutorialManager.FlashInventoryItem();
        MarkWorn(entry);
    }

    /// <summary>
    /// Called when the current pet has put on the selected item; finds the pet that it is taken from, if any.
    /// </summary>
    public void OnAccessoryApplied(RaisedPetAccType inType)
    {
        pInactiveRaisedPet = null;
        pInactivePetData = null;
        if (pSelectedWidget == null || pSelectedWidget.pData is not InventorySelectItemData chosen)
            return;
        if (pSelectedWidget.FindWidget(Worn) is { } mark && mark != null && !mark.pVisible)
        {
            mark.pVisible = true;
            return;
        }
        pInactiveRaisedPet = Array.Find(mRaisedPets, pet =>
            pet != null
            && pet != RaisedPetManager.pCurPetInstance
            && IsRemoveAccFromPetDataAllowed(pet.pData!, chosen.pItemID, inType)
        );
        pInactivePetData = pInactiveRaisedPet is { } other
            ? other.pData
            : RaisedPetData.pInactivePets.Find(pet =>
                pet != RaisedPetManager.pCurPetData && IsRemoveAccFromPetDataAllowed(pet, chosen.pItemID, inType)
            );
    }

    /// <summary>A full coat fits one kind of pet only, so it can't be taken from another kind.</summary>
    public static bool IsRemoveAccFromPetDataAllowed(RaisedPetData inPet, int inItemID, RaisedPetAccType inType) =>
        inPet.HasAccessory(inItemID)
        && (inType != RaisedPetAccType.Materials || inPet.PetTypeID == RaisedPetManager.pCurPetData?.PetTypeID);

    internal static void Mark(UIWidget? entry, bool isWorn)
    {
        if (entry != null && entry.FindWidget(Worn) is { } mark && mark != null)
            mark.pVisible = isWorn;
    }

    private void MarkWorn(InventorySelectItemData entry)
    {
        if (mAppliedItemsIdDic.GetValueOrDefault(entry.pItemID) < 1)
            return;
        mAppliedItemsIdDic[entry.pItemID]--;
        Mark(entry.pWidget, true);
    }

    private static bool IsForCurrentPet(ItemData item) =>
        item.GetAttribute("PetTypeID", -1) is var type
        && (type == -1 || type == RaisedPetManager.pCurPetData?.PetTypeID);

    private int CountWearers(int item)
    {
        var pets = mRaisedPets.Where(pet => pet != null).Select(pet => pet!.pData!).Concat(RaisedPetData.pInactivePets);
        if (RaisedPetManager.pCurPetData is { } current)
            pets = pets.Append(current);
        return pets.DistinctBy(pet => pet.RaisedPetID).Count(pet => pet.HasAccessory(item));
    }
}
