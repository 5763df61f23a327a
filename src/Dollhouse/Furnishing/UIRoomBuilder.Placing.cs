namespace DEZidaz;

using DEZidaz.Room;
using Asset = Zidaz.Asset;

/// <summary>Transfers items between inventory and room. Saving the room also updates the inventory on the server.</summary>
public partial class UIRoomBuilder
{
    /// <summary>Name of the achievement event for placed furniture.</summary>
    public const string Furnished = "Furnished";

    private const int NoRow = -1;

    public SoundClip? _TooBigVO;
    public SoundClip? _PlaceVO;

    // True if the layout has changed since the running save started, so another save must follow.
    private bool mHasMore;

    // Layout that holds the changes of this visit. Kept here, since a new visit gets a new instance while this one may still be saving.
    private UserItemPositionListData? mLayout;

    private static Asset? Model(RoomBuilderItemData chosen) => chosen._ItemTemplateData._ResObject;

    private bool CanChange(RoomBuilderItemData chosen) =>
        mCurrentRoom != null && CommonInventoryData.pInstance?.FindItem(chosen._ItemID) != null;

    /// <summary>Returns true if the selected item fits into the room; otherwise, a voice-over tells the child.</summary>
    /// <param name="instead">Furniture that the item would replace, or null.</param>
    public bool HasSpace(RoomObject? instead)
    {
        // Wallpaper has no model and replaces no furniture, though a drag by another finger may have highlighted some.
        if (mSelectedWidgetData is not { } chosen || mCurrentRoom == null || Model(chosen) is not Template model)
            return false;
        if (FurnitureRow.HasSpace(mCurrentRoom, chosen._Item, Furniture.WidthOf(model, chosen._Item), instead))
            return true;
        Speech.Say(_TooBigVO);
        return false;
    }

    // Makes room for furniture. Neighbors that had to move are saved as well, and lamps or doors keep their state.
    private bool MakeFit(RoomObject thing)
    {
        var switches = mCurrentRoom!.Owner.GetAllBelow<DHObjectClickableAnimate>();
        switches.ForEach(one => one.OnTakenUp());
        var moved = FurnitureRow.MakeFit(mCurrentRoom, thing);
        switches.ForEach(one => one.OnPutDown());
        foreach (var neighbour in moved ?? [])
            UserItemPositionList.UpdateObject(_RoomManager._Id, neighbour.Owner, null, mCurrentRoom.Owner);
        return moved != null;
    }

    private SceneObject? CreateObject(Asset? loaded, Vector3 position, Vector3 rotation)
    {
        if (mSelectedWidgetData is not { } chosen || !CanChange(chosen))
            return null;
        var room = mCurrentRoom!;
        var entry = new UserItemPosition(chosen._Item, position, rotation) { UserInventoryCommonID = NoRow };
        if (_RoomManager.CreateObject(loaded, entry, false, room.Owner) is not { } placed)
            return null;
        DHAnalyticsManager.UpdateAnalyticDataValue(DHAnalyticsManager.RoomInteractionKey, 1);
        AchievementNameIDMapConfig.pInstance?.SetAchievement(Furnished);
        var thing = placed.Get<RoomObject>()!;
        MakeFit(thing);
        var held = thing.pUserItemData!;
        UserItemPositionList.CreateObject(_RoomManager._Id, placed, held, room.Owner);
        CommonInventoryData.pInstance?.RemoveItem(held, 1);
        SaveSoon();
        return placed;
    }

    private void PutBack(RoomObject thing)
    {
        if (thing.pUserItemData?.Item is not { } item || CommonInventoryData.pInstance is not { } bag)
            return;
        thing.Get<DHObjectClickableAnimate>()?.OnTakenUp();
        bag.AddItem(
            new UserItemData
            {
                Item = item,
                UserInventoryID = thing.pUserItemData.UserInventoryID > 0 ? thing.pUserItemData.UserInventoryID : NoRow,
            },
            false,
            1
        );
        bag.ClearSaveCache(item.ItemID, 1);
    }

    private void Land(SceneObject placed)
    {
        if (placed.GetBelow<Animator>() is { } animator)
            animator.Trigger("LoadAnim");
        if (mCurrentRoom != null)
            mCurrentRoom.AddClickableObject(placed);
        _DollhouseAudio.Play(_DollhouseAudio._ItemSwapSFX);
    }

    private void SaveSoon()
    {
        mUserItemPositionDirty = true;
        mHasMore = true;
        mLayout = UserItemPositionList.GetInstance(_RoomManager._Id);
        if (mCurrentRoom != null && mCurrentRoom.Get<NavigationSurface>() is { } ground)
            ground.Build();
        CancelCalls(nameof(SaveLayout));
        CallLater(nameof(SaveLayout));
    }

    private void SaveLayout()
    {
        if (!mUserItemPositionDirty || mUserItemPositionSaving)
            return;
        mUserItemPositionSaving = true;
        mHasMore = false;
        if (!mLayout!.Save(OnUserItemPositionEventHandler))
            OnUserItemPositionEventHandler("", ServiceEvent.COMPLETE, _RoomManager._Id);
    }
}
