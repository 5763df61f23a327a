namespace DEZidaz.Item;

/// <summary>Somebody who waits for a definition.</summary>
public record ItemDataUserData(int mID, ItemDataEventHandler? mCallback, object? mUserData);
