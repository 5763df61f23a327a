namespace DEZidaz;

/// <summary>A present: what may be in it, and the store that gives it away.</summary>
public class GiftBox : Component
{
    public int[] _ItemIDs = [];
    public int _StoreID;

    /// <summary>Its lid jumps up.</summary>
    public ClipPlayer? _Box;

    /// <summary>-1 if there is nothing in it.</summary>
    public int GetRandomGiftID() => _ItemIDs.Length == 0 ? -1 : _ItemIDs[Chance.Range(0, _ItemIDs.Length)];

    public void Open()
    {
        if (Get<ClipPlayer>() is { } moves)
            moves.Play("GiftOpen");
        if (_Box != null)
            _Box.Play("Open");
    }
}
