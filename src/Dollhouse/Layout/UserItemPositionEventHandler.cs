namespace DEZidaz.Room;

/// <summary>Callback that receives the result of reading or saving the layout of a room.</summary>
/// <param name="serviceEvent">Either COMPLETE or ERROR.</param>
public delegate void UserItemPositionEventHandler(string type, ServiceEvent serviceEvent, string roomID);
