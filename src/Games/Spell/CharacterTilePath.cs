namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>A way from tile to tile, and the line that shows it. Going back takes the last tile away.</summary>
public class CharacterTilePath : ZVBehaviour
{
    public LineRenderer m_CharacterPathRender;

    /// <summary>Touches and keys count.</summary>
    public bool pIsInputEnabled { get; set; }
    public List<Tile> pPathWayPoints { get; } = [];

    public void ProcessNode(Tile tile)
    {
        if (pPathWayPoints is [.., var before, _] && before == tile) pPathWayPoints.RemoveAt(pPathWayPoints.Count - 1);
        else if (pPathWayPoints.Count == 0 || pPathWayPoints[^1].IsNeighbour(tile, true) && !pPathWayPoints.Contains(tile)) pPathWayPoints.Add(tile);
        else return;
        m_CharacterPathRender.Enabled = pPathWayPoints.Count > 1;
        m_CharacterPathRender.Points = [.. pPathWayPoints.Select(node => node.pPosition with { Z = Transform.Position.Z })];
    }

    /// <summary>Takes the first tile off the way.</summary>
    public Tile? GetNextNode()
    {
        var next = pPathWayPoints.FirstOrDefault();
        if (next != null) pPathWayPoints.RemoveAt(0);
        return next;
    }

    public bool IsFirstNode(TileIndex index) => pPathWayPoints is [var first, ..] && first.pIndex == index;

    public void Clear()
    {
        pPathWayPoints.Clear();
        HidePath();
    }

    public void HidePath() => m_CharacterPathRender.Enabled = false;
}
