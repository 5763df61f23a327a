namespace DEZidaz.Room;

using System.Collections;

/// <summary>
/// Turns what the server knows of a child's rooms into things of the scene, and what comes with a new room into both. What comes along was
/// never in the bag: it and its room are saved in one call, so an end in the middle leaves neither.
/// </summary>
public partial class RoomManager : Component
{
    public string _Id;

    /// <summary>What a child begins with.</summary>
    public List<DefaultObjectData> _DefaultObjectsData;
    public bool _AutoLoadObjects = true;

    protected List<TextureData> mTextureDataList = [];
    protected List<SceneObject> mCreatedDefaultObjects = [];
    protected List<SceneObject> mSceneObjectReferenceList = [];
    protected bool mIsInitialized;

    /// <summary>Answers that are still expected.</summary>
    protected int mNumObjectsToCreate;
    protected bool mIsExistingRoom;

    /// <summary>All things are in place; true if the server knew them already.</summary>
    public event Action<bool>? OnAllObjectsCreated;
    public event Action? OnAllObjectsDeleted;

    /// <summary>What a room brings along couldn't be had.</summary>
    public event Action? OnInventorySaveFailed;

    /// <summary>The server couldn't be asked what stands here.</summary>
    public event Action? OnReadFailed;

    /// <summary>What has come isn't saved yet. It goes out again by itself, also when the child has left.</summary>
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

    /// <summary>Reads again after a failure.</summary>
    public void Retry()
    {
        mIsInitialized = false;
        Init();
    }

    /// <param name="addToInventory">It comes as a present; else it is taken out of the bag.</param>
    public void AddObject(int itemID, Vector3 position, Vector3 rotation, bool addToInventory)
    {
        List<DefaultObjectData> one = [new DefaultObjectData(itemID, position, rotation)];
        if (addToInventory)
            AddDefaultObjects(one);
        else
            LoadDefaultObjects(one);
    }

    /// <summary>The things of all entries that stand in this one; without one, the rooms.</summary>
    public List<SceneObject> GetObjectsWithParent(SceneObject? parent) =>
        [
            .. (UserItemPositionList.GetList(_Id) ?? [])
                .Select(entry => entry._Object)
                .OfType<SceneObject>()
                .Where(placed => placed != null && ReferenceEquals(placed.Parent, parent)),
        ];

    /// <summary>With all that stands in it.</summary>
    public void RemoveRoomObject(SceneObject? inObject, bool destroy)
    {
        if (inObject == null)
            return;
        // Things that stand in or on this one are removed first.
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

    /// <summary>A room doesn't bring this along after all. Where it was a wallpaper, the wall is bare.</summary>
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

    // The child's records are loaded with the level.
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
