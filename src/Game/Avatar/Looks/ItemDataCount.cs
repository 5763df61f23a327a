namespace DEZidaz;

/// <summary>Item and its quantity.</summary>
public class ItemDataCount
{
    public int _ItemID;
    public int _Count;
}
