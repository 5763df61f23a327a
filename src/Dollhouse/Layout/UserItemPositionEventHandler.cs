namespace DEZidaz.Room;

/// <param name="serviceEvent">Only COMPLETE or ERROR.</param>
public delegate void UserItemPositionEventHandler(string type, ServiceEvent serviceEvent, string roomID);
