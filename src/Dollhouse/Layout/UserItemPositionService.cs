namespace DEZidaz.Room;

/// <summary>Reads and writes what stands in a child's rooms.</summary>
public static class UserItemPositionService
{
    public const string PARAM_USER_ID = "userId";
    public const string PARAM_ROOM_ID = "roomID";
    public const string PARAM_CREATE_XML = "createXML";
    public const string PARAM_UPDATE_XML = "updateXML";
    public const string PARAM_REMOVE_XML = "removeXML";
    public const string GET_USER_ITEM_POSITION_LIST = "GetUserRoomItemPositions";
    public const string SET_USER_ITEM_POSITION_LIST = "SetUserRoomItemPositions";

    public static void Get(string userID, string roomID, ServiceEventHandler? callback, object? userData)
    {
        var request = Build(GET_USER_ITEM_POSITION_LIST, callback, userData);
        request.AddParam(PARAM_USER_ID, userID);
        request.AddParam(PARAM_ROOM_ID, roomID);
        ServiceCall<UserItemPositionList>.Create(request).DoGet();
    }

    public static void Set(
        string roomID,
        UserItemPositionSetRequest[] createList,
        UserItemPositionSetRequest[] updateList,
        int[] removeList,
        ServiceEventHandler? callback,
        object? userData
    ) => MakeSet(roomID, createList, updateList, removeList, callback, userData).DoSet();

    /// <summary>The call with its stamp: sent again as it is, it counts once.</summary>
    internal static ServiceCall<UserItemPositionSetResponse> MakeSet(
        string roomID,
        UserItemPositionSetRequest[] createList,
        UserItemPositionSetRequest[] updateList,
        int[] removeList,
        ServiceEventHandler? callback = null,
        object? userData = null
    )
    {
        var create = Utilities.ProcessSendObject(createList);
        var update = Utilities.ProcessSendObject(updateList);
        var remove = Utilities.ProcessSendObject(removeList);
        var request = Build(SET_USER_ITEM_POSITION_LIST, callback, userData);
        request.AddParam(PARAM_CREATE_XML, create);
        request.AddParam(PARAM_UPDATE_XML, update);
        request.AddParam(PARAM_REMOVE_XML, remove);
        request.AddParam(PARAM_ROOM_ID, roomID);
        WebService.Sign(request, null, create, update, remove, roomID);
        return ServiceCall<UserItemPositionSetResponse>.Create(request);
    }

    private static ServiceRequest Build(string method, ServiceEventHandler? callback, object? userData)
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = WebService.mContentURL + method,
        };
        WebService.AddCommon(request);
        return request;
    }
}
