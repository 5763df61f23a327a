namespace ZVQMiniGames.Chompel.Book;

/// <summary>Path that a finger draws from tile to tile. Going back to the previous tile removes the last one.</summary>
public class CharacterPath : ZVBehaviour
{
    public LineRenderer _LineRenderer;
    public Vector3 _OffsetPosition;

    public List<PathNode>? pPathWayPoints { get; private set; }

    public void AddNode(TilePosition tilePosition, Vector3 worldPosition)
    {
        var nodes = pPathWayPoints ??= [];
        if (GetTileIndex(tilePosition) < 0 && IsValidPointForAddition(tilePosition))
            nodes.Add(new PathNode(tilePosition, worldPosition));
        else if (nodes.Count > 1 && nodes[^2]._TilePosition == tilePosition)
            nodes.RemoveAt(nodes.Count - 1);
        UpdateLineRenderer();
    }

    public int GetTileIndex(TilePosition tilePosition) =>
        pPathWayPoints?.FindIndex(node => node._TilePosition == tilePosition) ?? -1;

    public bool IsValidPointForAddition(TilePosition tilePosition) =>
        pPathWayPoints is not [.., var last] || IsNeighbouringTile(last._TilePosition, tilePosition);

    public static bool IsNeighbouringTile(TilePosition a, TilePosition b) => TilePosition.Steps.Contains(a - b);

    public PathNode? GetNextNode(TilePosition currentPosition) =>
        GetTileIndex(currentPosition) is >= 0 and var index ? pPathWayPoints!.ElementAtOrDefault(index + 1) : null;

    public void UpdateLineRenderer()
    {
        _LineRenderer.Enabled = pPathWayPoints is [_, _, ..];
        if (_LineRenderer.Enabled)
            _LineRenderer.Points = [.. pPathWayPoints!.Select(node => node._Position + _OffsetPosition)];
    }

    public void Clear()
    {
        Hide();
        pPathWayPoints = null;
    }

    public void Hide() => _LineRenderer.Enabled = false;
}
