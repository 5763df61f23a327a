namespace DEZidaz;

/// <summary>An item, and how many of it.</summary>
public class ItemDataCount
{
    public int _ItemID;
    public int _Count;
}
