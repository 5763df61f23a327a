namespace DEZidaz;

/// <summary>So many of an item.</summary>
public class ItemDataCount
{
    public int _ItemID;
    public int _Count;
}
