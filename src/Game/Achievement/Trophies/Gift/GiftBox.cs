namespace DEZidaz;

/// <summary>A present: what may be in it, and the store that gives it away.</summary>
public class GiftBox : Component
{
    public int[] _ItemIDs = [];
    public int _StoreID;

    /// <summary>-1 if there is nothing in it.</summary>
    public int GetRandomGiftID() => _ItemIDs.Length == 0 ? -1 : _ItemIDs[Chance.Range(0, _ItemIDs.Length)];
}
