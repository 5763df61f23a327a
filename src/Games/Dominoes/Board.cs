namespace ZVQMiniGames.Dominoes;

using System.Text.Json;

/// <summary>Free places, and a chain with two ends. A domino may lie next to an end whose word belongs to one of its own.</summary>
public sealed class Board
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true };

    private readonly List<DominoTile> mOpenTiles;
    private readonly OpenEnd[] mOpenEnds = new OpenEnd[2];

    public Board(IEnumerable<DominoTile> slots) => mOpenTiles = [.. slots];

    public IReadOnlyList<DominoTile> pOpenTiles => mOpenTiles;

    public IReadOnlyList<OpenEnd> pOpenEnds => mOpenEnds;

    public static DominoTile[] Read(string file) => [.. JsonSerializer.Deserialize<DominoTile[]>(file, Options)!.Where((_, entry) => entry % 2 == 0)];

    /// <summary>The chain begins on the first place of the file.</summary>
    public Placement DrawFirstDomino(Bone bone)
    {
        var slot = mOpenTiles[0];
        mOpenTiles.RemoveAt(0);
        (mOpenEnds[0], mOpenEnds[1]) = (new OpenEnd(slot.index, bone.pLeft), new OpenEnd(slot.linkedTileIndex, bone.pRight));
        return new Placement(bone, slot, bone.pLeft, bone.pRight, -1);
    }

    /// <summary>Free places at which the chain can go on.</summary>
    public IEnumerable<DominoTile> FindSlots() => mOpenTiles.Where(slot => FindEnds(slot).Any());

    /// <summary>Ends of the chain that touch the place.</summary>
    public IEnumerable<int> FindEnds(DominoTile slot) => Enumerable.Range(0, mOpenEnds.Length).Where(end => Touches(mOpenEnds[end], slot.index) || Touches(mOpenEnds[end], slot.linkedTileIndex));

    /// <summary>Turned so that the word that fits lies next to its end; null if neither does.</summary>
    public Placement? Fit(Bone bone, DominoTile slot)
    {
        foreach (var end in FindEnds(slot))
        {
            var id = mOpenEnds[end].pWord.pMatchId;
            if (bone.pLeft.pMatchId != id && bone.pRight.pMatchId != id) continue;
            var (near, far) = bone.pLeft.pMatchId == id ? (bone.pLeft, bone.pRight) : (bone.pRight, bone.pLeft);
            return Touches(mOpenEnds[end], slot.index) ? new Placement(bone, slot, near, far, end) : new Placement(bone, slot, far, near, end);
        }
        return null;
    }

    /// <summary>The first place where it fits.</summary>
    public Placement? Fit(Bone bone) => FindSlots().Select(slot => Fit(bone, slot)).FirstOrDefault(placement => placement != null);

    public void Place(Placement placement)
    {
        var slot = placement.pSlot;
        mOpenTiles.Remove(slot);
        mOpenEnds[placement.pEnd] = Touches(mOpenEnds[placement.pEnd], slot.index) ? new OpenEnd(slot.linkedTileIndex, placement.pSecond) : new OpenEnd(slot.index, placement.pFirst);
    }

    private static bool Touches(OpenEnd end, TileIndex place) => (end.pIndex - place).pSqrMagnitude == 1;
}
