namespace DEZidaz;

/// <summary>An item that a user owns.</summary>
public class UserItemData
{
    public int ItemID;
}
