namespace DEZidaz;

/// <summary>Gift box: the loot boxes that it may contain, and the store that gives them away.</summary>
public class GiftBox : Component
{
    public int[] _ItemIDs = [];
    public int _StoreID;

    /// <summary>Plays the clip in which the lid opens.</summary>
    public ClipPlayer? _Box;

    /// <summary>Returns a random item id, or -1 if the box is empty.</summary>
    public int GetRandomGiftID() => _ItemIDs.Length == 0 ? -1 : _ItemIDs[Chance.Range(0, _ItemIDs.Length)];

    public void Open()
    {
        if (Get<ClipPlayer>() is { } moves)
            moves.Play("GiftOpen");
        if (_Box != null)
            _Box.Play("Open");
    }
}
