namespace DEZidaz.Item;

/// <summary>Pending request for an item definition.</summary>
public record ItemDataUserData(int mID, ItemDataEventHandler? mCallback, object? mUserData);
