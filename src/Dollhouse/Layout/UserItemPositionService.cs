/*
 * Turns reads and saves of a room's layout into calls to the content server. Get asks for the
 * whole layout of one user's room, while a save sends only the new, changed and removed entries,
 * each list as its own XML parameter. UserItemPositionListData saves through MakeSet, which only
 * builds the call, so that it can be repeated unchanged if no answer comes.
 */
namespace DEZidaz.Room;

/// <summary>Web service that reads and writes the layout of a child's rooms.</summary>
public static class UserItemPositionService
{
    public const string PARAM_USER_ID = "userId";
    public const string PARAM_ROOM_ID = "roomID";
    public const string PARAM_CREATE_XML = "createXML";
    public const string PARAM_UPDATE_XML = "updateXML";
    public const string PARAM_REMOVE_XML = "removeXML";
    /// <summary>
    /// The two method names also serve as the type that UserItemPositionListData passes to its
    /// callbacks.
    /// </summary>
    public const string GET_USER_ITEM_POSITION_LIST = "GetUserRoomItemPositions";
    public const string SET_USER_ITEM_POSITION_LIST = "SetUserRoomItemPositions";

    public static void Get(string userID, string roomID, ServiceEventHandler? callback, object? userData) =>
        ServiceCall.Get<UserItemPositionList>(
            WebService.mContentURL,
            GET_USER_ITEM_POSITION_LIST,
            callback,
            userData,
            (PARAM_USER_ID, userID),
            (PARAM_ROOM_ID, roomID)
        );

    /// <summary>
    /// Sends at once what MakeSet builds. The order of createList matters: a ParentIndex of 0
    /// refers to its first entry, and the returned IDs are matched to the entries by position.
    /// </summary>
    public static void Set(
        string roomID,
        UserItemPositionSetRequest[] createList,
        UserItemPositionSetRequest[] updateList,
        int[] removeList,
        ServiceEventHandler? callback,
        object? userData
    ) => MakeSet(roomID, createList, updateList, removeList, callback, userData).DoSet();

    /// <summary>Creates a save request that is idempotent: sent again as it is, it counts only once.</summary>
    internal static ServiceCall<UserItemPositionSetResponse> MakeSet(
        string roomID,
        UserItemPositionSetRequest[] createList,
        UserItemPositionSetRequest[] updateList,
        int[] removeList,
        ServiceEventHandler? callback = null,
        object? userData = null
    ) =>
        ServiceCall.MakeSet<UserItemPositionSetResponse>(
            WebService.mContentURL,
            SET_USER_ITEM_POSITION_LIST,
            callback,
            userData,
            (PARAM_CREATE_XML, Utilities.ProcessSendObject(createList)),
            (PARAM_UPDATE_XML, Utilities.ProcessSendObject(updateList)),
            (PARAM_REMOVE_XML, Utilities.ProcessSendObject(removeList)),
            (PARAM_ROOM_ID, roomID)
        );
}
