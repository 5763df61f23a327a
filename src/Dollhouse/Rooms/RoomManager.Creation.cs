namespace DEZidaz.Room;

using Asset = Zidaz.Asset;

/// <summary>Creation of scene objects. Each entry is counted once, whether its asset loads or not, to know when all are done.</summary>
public partial class RoomManager
{
    /// <summary>Creates default items that don't come from the inventory, such as the furniture of a new room.</summary>
    public void AddDefaultObjects(List<DefaultObjectData> defaults)
    {
        var left = defaults.Count;
        var items = new ItemData?[defaults.Count];
        for (var i = 0; i < defaults.Count; i++)
        {
            var place = i;
            ItemData.Load(
                defaults[i]._ItemID,
                (_, item, _) =>
                {
                    items[place] = item;
                    if (--left > 0 || this == null)
                        return;
                    // A missing item can't be added later, so the room comes with all of them or not at all.
                    var isHad = Array.TrueForAll(items, one => one != null);
                    ZVDebug.Log($"InventorySave:{isHad}");
                    if (!isHad)
                        GiveUp(defaults);
                    else
                        LoadDefaultObjects(defaults, index => new UserItemData
                        {
                            Item = items[index],
                            UserInventoryID = RoomObject.ComesAlong,
                            Quantity = 1,
                        });
                },
                null
            );
        }
    }

    // Removes rooms whose default items couldn't be loaded.
    private void GiveUp(List<DefaultObjectData> defaults)
    {
        foreach (var room in defaults.Select(data => data.pParentObject).Distinct())
            RemoveRoomObject(room, true);
        OnInventorySaveFailed?.Invoke();
    }

    /// <summary>Creates default items from the inventory; those that aren't in it are left out.</summary>
    public void LoadDefaultObjects(List<DefaultObjectData> defaults) =>
        LoadDefaultObjects(defaults, index => CommonInventoryData.pInstance?.FindItem(defaults[index]._ItemID));

    /// <summary>Creates the object for an entry; returns null for an asset that can't stand in a room.</summary>
    public virtual SceneObject? CreateObject(Asset? loaded, UserItemPosition entry, bool isDefault, SceneObject? parent)
    {
        if (loaded == null)
            return null;
        var userItem = FindUserItem(entry);
        SceneObject placed;
        if (loaded is Texture texture)
            placed = CreateTextureObject(texture, userItem, parent);
        else if (loaded is Template template)
        {
            placed = Furniture.Make(template, entry.Item!, parent);
            placed.Transform.LocalPosition = entry.pPosition;
            placed.Transform.Rotation = Maths.Turn(entry.pRotation);
            if (placed.Get<RoomObject>() is { } roomObject)
                roomObject.pUserItemData = userItem;
            Colour(placed, entry.Item!);
        }
        else
        {
            Log.Error($"Object creation of type {loaded.GetType().Name} is not done.");
            return null;
        }
        entry._Object = placed;
        mSceneObjectReferenceList.Add(placed);
        if (!isDefault)
            return placed;
        UserItemPositionList.CreateObject(_Id, placed, userItem, parent);
        if (userItem.UserInventoryID != RoomObject.ComesAlong)
            CommonInventoryData.pInstance?.RemoveItem(userItem, 1);
        mCreatedDefaultObjects.Add(placed);
        return placed;
    }

    // Wallpapers and floors have no model: they are applied once the room exists.
    private SceneObject CreateTextureObject(Texture texture, UserItemData userItem, SceneObject? parent)
    {
        var placed = new SceneObject(texture.Name, parent);
        var paper = placed.Add<RoomObject>();
        paper.pUserItemData = userItem;
        mTextureDataList.Add(new TextureData(texture, paper));
        return placed;
    }

    protected virtual void LoadSavedObjects()
    {
        DeleteAllPreviousObjects();
        var entries = UserItemPositionList.GetList(_Id) ?? [];
        mNumObjectsToCreate = entries.Length;
        foreach (var entry in entries)
            LoadAsset(entry.Item, entry);
    }

    protected virtual void BundleLoadEventHandler(string address, Asset? asset, object userData)
    {
        if (asset == null)
            ZVDebug.LogError($"{address} can't stand in a room.");
        if (userData is PendingDefault pending)
        {
            var (position, rotation) = pending.Data._Marker.OrNull() is { } marker
                ? (marker.LocalPosition, marker.LocalEuler)
                : (pending.Data.pPosition, pending.Data.pRotation);
            var entry = new UserItemPosition(pending.UserItem.Item!, position, rotation)
            {
                UserInventoryCommonID = pending.UserItem.UserInventoryID,
            };
            CreateObject(asset, entry, true, pending.Data.pParentObject);
            CountDefault();
            return;
        }
        CreateObject(asset, (UserItemPosition)userData, false, null);
        if (--mNumObjectsToCreate > 0)
            return;
        LinkParentForObjects();
        ApplyObjectsTexture();
        OnObjectsCreationDone();
    }

    /// <summary>Called when all default items have been created: goes on with the default items of these, or saves the room.</summary>
    protected virtual void OnDefaultObjectsCreated()
    {
        var next = new List<DefaultObjectData>();
        foreach (var placed in mCreatedDefaultObjects)
        {
            foreach (var data in placed.Get<RoomObject>()?._DefaultObjectsData ?? [])
            {
                data.pParentObject = placed;
                next.Add(data);
            }
        }
        mCreatedDefaultObjects.Clear();
        if (next.Count > 0)
            AddDefaultObjects(next);
        else if (!UserItemPositionList.Save(_Id, OnUserItemPositionEventHandler))
            OnInventorySaveFailed?.Invoke();
    }

    protected virtual void TextureLoadEventHandler(string address, Texture? texture, SceneObject placed)
    {
        if (texture == null)
            ZVDebug.LogError($"Texture {address} failed to load.");
        else if (placed != null)
            Utilities.SetObjectTexture(placed, 0, texture);
    }

    private void LoadDefaultObjects(List<DefaultObjectData> defaults, Func<int, UserItemData?> find)
    {
        mNumObjectsToCreate = defaults.Count;
        for (var i = 0; i < defaults.Count; i++)
        {
            if (find(i) is { Item: not null } userItem)
                LoadAsset(userItem.Item, new PendingDefault(defaults[i], userItem));
            else
                CountDefault();
        }
    }

    private void CountDefault()
    {
        if (--mNumObjectsToCreate > 0)
            return;
        ApplyObjectsTexture();
        OnDefaultObjectsCreated();
    }

    private void LoadAsset(ItemData? item, object userData)
    {
        var address = item?.AssetName ?? "";
        ResourceManager.LoadAssetFromBundle(
            address,
            Loaded<Asset>.Then(this, asset => BundleLoadEventHandler(address, asset, userData)),
            item?.HasAttribute(Furniture.Paper) == true ? typeof(Texture) : typeof(Template)
        );
    }

    private void Colour(SceneObject placed, ItemData item)
    {
        if (item.Texture is [{ TextureName: { Length: > 0 } name }, ..])
            ResourceManager.LoadAssetFromBundle(
                name,
                Loaded<Texture>.Then(texture => TextureLoadEventHandler(name, texture, placed)),
                typeof(Texture)
            );
    }

    // Returns the inventory row of an entry. Default items of a room have none, so one is made up.
    private static UserItemData FindUserItem(UserItemPosition entry)
    {
        var held =
            entry.UserInventoryCommonID == RoomObject.ComesAlong
                ? null
                : CommonInventoryData.pInstance?.FindItem(entry.Item!.ItemID);
        return held
            ?? new UserItemData
            {
                Item = entry.Item,
                UserInventoryID = entry.UserInventoryCommonID ?? RoomObject.ComesAlong,
                Quantity = 1,
                Uses = entry.Item!.Uses,
            };
    }

    /// <summary>Default item whose asset is still loading.</summary>
    private sealed record PendingDefault(DefaultObjectData Data, UserItemData UserItem);
}
