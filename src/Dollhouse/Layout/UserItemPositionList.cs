namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>List of the items in a room, as the server sends it. The static methods give access to the layouts of all rooms.</summary>
[XmlRoot("ArrayOfUserItemPosition", Namespace = XmlRecords.ServicesNamespace)]
public class UserItemPositionList
{
    private static readonly Dictionary<string, UserItemPositionListData> mRooms = [];

    [XmlElement("UserItemPosition")]
    public UserItemPosition[]? UserItemPosition;

    static UserItemPositionList() => Stage.Resetting += mRooms.Clear;

    /// <summary>Reads the layout of a room from the server, and discards what was known of it.</summary>
    public static void Init(string userID, string roomID, UserItemPositionEventHandler? callback)
    {
        mRooms.Remove(roomID);
        GetInstance(roomID).Init(userID, callback);
    }

    public static UserItemPositionListData GetInstance(string roomID)
    {
        if (!mRooms.TryGetValue(roomID, out var room))
            mRooms[roomID] = room = new UserItemPositionListData(roomID);
        return room;
    }

    /// <summary>Returns null if the room hasn't been read.</summary>
    public static UserItemPosition[]? GetList(string roomID) =>
        mRooms.TryGetValue(roomID, out var room) ? room.GetList() : null;

    /// <summary>Saves the changes to a room. Returns false if there are none; the callback isn't called then.</summary>
    public static bool Save(string roomID, UserItemPositionEventHandler? callback) =>
        GetInstance(roomID).Save(callback);

    public static void CreateObject(string roomID, SceneObject inObject, UserItemData? userItem, SceneObject? parent) =>
        GetInstance(roomID).CreateObject(inObject, userItem, parent);

    public static void CreateObject(
        string roomID,
        SceneObject inObject,
        UserItemData? userItem,
        Vector3 position,
        Vector3 rotation,
        SceneObject? parent
    ) => GetInstance(roomID).CreateObject(inObject, userItem, position, rotation, parent);

    public static void UpdateObject(
        string roomID,
        SceneObject? inObject,
        UserItemData? userItem,
        SceneObject? parent
    ) => GetInstance(roomID).UpdateObject(inObject, userItem, parent);

    public static void UpdateObject(
        string roomID,
        SceneObject? inObject,
        UserItemData? userItem,
        Vector3 position,
        Vector3 rotation,
        SceneObject? parent
    ) => GetInstance(roomID).UpdateObject(inObject, userItem, position, rotation, parent);

    public static void RemoveObject(string roomID, SceneObject? inObject) => GetInstance(roomID).RemoveObject(inObject);

    public static void RemoveObject(string roomID, UserItemPosition? entry) => GetInstance(roomID).RemoveObject(entry);

    public static int? GetUserItemPositionID(string roomID, SceneObject inObject) =>
        GetInstance(roomID).GetUserItemPositionID(inObject);

    public static SceneObject? GetObject(string roomID, int? userItemPositionID) =>
        GetInstance(roomID).GetObject(userItemPositionID);
}
