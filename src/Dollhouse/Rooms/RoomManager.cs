namespace DEZidaz.Room;

using System.Collections;

/// <summary>
/// Manager of a child's rooms: creates scene objects for the layout on the server, and adds the default items of a new room to both. A room
/// and its default items are saved in one request, so that a crash leaves either all of them or none.
/// </summary>
public partial class RoomManager : Component
{
    public string _Id;

    /// <summary>Rooms and items with which every child starts.</summary>
    public List<DefaultObjectData> _DefaultObjectsData;
    public bool _AutoLoadObjects = true;

    protected List<TextureData> mTextureDataList = [];
    protected List<SceneObject> mCreatedDefaultObjects = [];
    protected List<SceneObject> mSceneObjectReferenceList = [];
    protected bool mIsInitialized;

    /// <summary>Number of objects that are still loading.</summary>
    protected int mNumObjectsToCreate;
    protected bool mIsExistingRoom;

    /// <summary>Raised when all objects have been created; true if the room already existed on the server.</summary>
    public event Action<bool>? OnAllObjectsCreated;
    public event Action? OnAllObjectsDeleted;

    /// <summary>Raised when the default items of a room couldn't be loaded or saved.</summary>
    public event Action? OnInventorySaveFailed;

    /// <summary>Raised when the layout couldn't be read from the server.</summary>
    public event Action? OnReadFailed;

    /// <summary>Raised when a save has had no answer. It is repeated in the background, even after the child has left the house.</summary>
    public event Action? OnSaveDelayed;

    protected override void Start()
    {
        if (_AutoLoadObjects)
            Init();
    }

    public void Init()
    {
        if (mIsInitialized)
            return;
        mIsInitialized = true;
        StartRoutine(Read());
    }

    /// <summary>Reads the layout again after a failure.</summary>
    public void Retry()
    {
        mIsInitialized = false;
        Init();
    }

    /// <param name="addToInventory">True if the item is a gift; otherwise it is taken from the inventory.</param>
    public void AddObject(int itemID, Vector3 position, Vector3 rotation, bool addToInventory)
    {
        List<DefaultObjectData> one = [new DefaultObjectData(itemID, position, rotation)];
        if (addToInventory)
            AddDefaultObjects(one);
        else
            LoadDefaultObjects(one);
    }

    /// <summary>Returns the objects of all entries that are direct children of a parent; without one, the rooms.</summary>
    public List<SceneObject> GetObjectsWithParent(SceneObject? parent) =>
        [
            .. (UserItemPositionList.GetList(_Id) ?? [])
                .Select(entry => entry._Object)
                .OfType<SceneObject>()
                .Where(placed => placed != null && ReferenceEquals(placed.Parent, parent)),
        ];

    /// <summary>Removes an object and everything that stands in or on it.</summary>
    public void RemoveRoomObject(SceneObject? inObject, bool destroy)
    {
        if (inObject == null)
            return;
        // Children are removed before their parents.
        foreach (var part in inObject.GetAllBelow<RoomObject>(true).AsEnumerable().Reverse())
        {
            UserItemPositionList.RemoveObject(_Id, part.Owner);
            mSceneObjectReferenceList.Remove(part.Owner);
        }
        if (destroy)
            Destroy(inObject);
    }

    public void ApplyObjectsTexture()
    {
        TextureData[] waiting = [.. mTextureDataList];
        mTextureDataList.Clear();
        foreach (var paper in waiting)
        {
            if (paper._RoomObject.Owner.Root.Get<RoomObject>() is not { } room)
                continue;
            var surface = room._CustomizableTextureObjects.Find(surface =>
                paper._RoomObject.pUserItemData?.Item?.HasCategory(surface._Category) == true
            );
            if (surface == null)
                continue;
            SetObjectTexture(paper._Texture, surface._Renderers, surface._MaterialName.ToLowerInvariant());
            if (surface.pTextureRoomObject.OrNull() is { } former && !ReferenceEquals(former, paper._RoomObject))
                RemoveRoomObject(former.Owner, true);
            surface.pTextureRoomObject = paper._RoomObject;
        }
    }

    /// <summary>Removes a default item that the server has left out. If it was a wallpaper, the wall becomes bare.</summary>
    public static void LeaveOut(SceneObject thing)
    {
        if (
            thing
                .Root.Get<RoomObject>()
                ?._CustomizableTextureObjects.Find(surface =>
                    ReferenceEquals(surface.pTextureRoomObject.OrNull()?.Owner, thing)
                ) is
            { } surface
        )
        {
            surface.pTextureRoomObject = null;
            foreach (var material in surface._Renderers.SelectMany(renderer => renderer.Materials))
                if (material.Name.Contains(surface._MaterialName, StringComparison.OrdinalIgnoreCase))
                    material.MainTexture = null;
        }
        Destroy(thing);
    }

    public static void SetObjectTexture(Texture? texture, IReadOnlyList<Renderer>? renderers, string materialName)
    {
        if (texture == null || renderers == null)
            return;
        texture.Repeats = true;
        foreach (var renderer in renderers)
        foreach (var material in renderer.Materials)
            if (material.Name.ToLowerInvariant().Contains(materialName, StringComparison.Ordinal))
                material.MainTexture = texture;
    }

    protected virtual void OnUserItemPositionEventHandler(string type, ServiceEvent serviceEvent, string roomID)
    {
        if (this == null)
            return;
        if (serviceEvent != ServiceEvent.COMPLETE)
        {
            if (type == UserItemPositionService.GET_USER_ITEM_POSITION_LIST)
                OnReadFailed?.Invoke();
            else
                OnSaveDelayed?.Invoke();
        }
        else if (type == UserItemPositionService.SET_USER_ITEM_POSITION_LIST)
        {
            OnObjectsCreationDone();
            CommonInventoryData.ReInit();
        }
        else if (UserItemPositionList.GetList(_Id) is { Length: > 0 })
        {
            mIsExistingRoom = true;
            LoadSavedObjects();
        }
        else
        {
            mIsExistingRoom = false;
            if (_DefaultObjectsData.Count == 0)
                Log.Info("Default objects cannot be created because _DefaultObjectsData is empty");
            else
                AddDefaultObjects(_DefaultObjectsData);
        }
    }

    // Coroutine: reads the layout once the child's data has been loaded.
    private IEnumerator Read()
    {
        while (!UserInfo.pIsReady || !CommonInventoryData.pIsReady)
            yield return null;
        UserItemPositionList.Init(UserInfo.pInstance!.UserID!, _Id, OnUserItemPositionEventHandler);
    }

    protected virtual void OnObjectsCreationDone()
    {
        if (OnAllObjectsCreated == null)
            return;
        ZVDebug.Log("All items Created");
        OnAllObjectsCreated(mIsExistingRoom);
    }

    protected virtual void DeleteAllPreviousObjects()
    {
        foreach (var placed in mSceneObjectReferenceList)
            Destroy(placed);
        mSceneObjectReferenceList.Clear();
        OnAllObjectsDeleted?.Invoke();
    }

    protected virtual void LinkParentForObjects()
    {
        foreach (var entry in UserItemPositionList.GetList(_Id) ?? [])
            if (
                entry is { Item: not null, ParentID: not null }
                && entry._Object.OrNull() is { } placed
                && UserItemPositionList.GetObject(_Id, entry.ParentID).OrNull() is { } parent
            )
                placed.SetParent(parent);
    }
}
