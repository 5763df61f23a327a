namespace ZVQMiniGames.Dominoes;

using DEZidaz.Tween;

/// <summary>Bruno's table: places on the board, and the hands of both.</summary>
public class Table : Component
{
    private const int Rows = 3, Columns = 10;
    private const float Faint = .35f;

    public Template _Domino, _Place;

    /// <summary>Markers of the model.</summary>
    public Transform _Board, _Hand, _BrunoHand;

    /// <summary>Metres between two dominoes of a hand, and how large they are there.</summary>
    public float _HandSpacing = 2.2f, _BrunoSpacing = 1.75f, _BrunoSize = .8f;
    public Color _ChildColor, _BrunoColor, _NobodysColor;

    private readonly Dictionary<DominoTile, SceneObject> mPlaces = [];
    private readonly List<Domino> mDominoes = [];

    public IReadOnlyList<Domino> pDominoes => mDominoes;

    public void Lay(DominoesController match)
    {
        foreach (var thing in mPlaces.Values.Concat(mDominoes.Select(domino => domino.Owner))) Destroy(thing);
        mPlaces.Clear();
        mDominoes.Clear();
        foreach (var slot in match.pBoard.pOpenTiles)
        {
            var place = mPlaces[slot] = _Place.Copy(Owner);
            place.Name = slot.index.ToString();
            place.Transform.Position = PlaceOf(slot);
            place.Transform.Rotation = Maths.Turn(0, IsUpright(slot) ? 90 : 0, 0);
        }
        Make(match.pFirst.pBone, _NobodysColor, PlaceOf(match.pFirst.pSlot), 1, false).Lay(match.pFirst, PlaceOf(match.pFirst.pSlot), false);
        foreach (var player in match.pPlayers)
            foreach (var bone in player.pDominoInHand) Deal(match, player, bone);
    }

    /// <summary>A domino comes into a hand.</summary>
    public void Deal(DominoesController match, Player player, Bone bone)
    {
        var isChild = player == match.pPlayers[0];
        var (hand, spacing) = isChild ? (_Hand, _HandSpacing) : (_BrunoHand, _BrunoSpacing);
        var place = hand.Position + new Vector3((player.IndexOf(bone) - 1.5f) * spacing, 0, 0);
        Make(bone, isChild ? _ChildColor : _BrunoColor, place, isChild ? 1 : _BrunoSize, !isChild).SetDisable(!isChild);
    }

    public void Place(Placement placement)
    {
        Find(placement.pBone).Lay(placement, PlaceOf(placement.pSlot), IsUpright(placement.pSlot));
        if (mPlaces.Remove(placement.pSlot, out var place)) Destroy(place);
    }

    public Domino Find(Bone bone) => mDominoes.Find(domino => domino.pBone == bone)!;

    public SceneObject Find(DominoTile slot) => mPlaces[slot];

    /// <summary>The place under a domino, or the nearest where the chain can go on.</summary>
    public DominoTile? FindSlot(Board board, Vector3 place, float reach)
    {
        var near = board.FindSlots().Select(slot => (Slot: slot, Distance: Vector2.Distance(Flat(PlaceOf(slot)), Flat(place)))).DefaultIfEmpty((Slot: default, Distance: float.MaxValue)).MinBy(found => found.Distance);
        return near.Distance < reach ? near.Slot : null;

        static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
    }

    /// <summary>Only where the chain goes on, places are bright.</summary>
    public void ShowEnds(Board board)
    {
        var ends = board.FindSlots().ToArray();
        foreach (var (slot, place) in mPlaces) place.GetBelow<SpriteRenderer>()!.SetAlpha(ends.Contains(slot) ? 1 : Faint);
    }

    private Domino Make(Bone bone, Color owner, Vector3 place, float size, bool isHidden)
    {
        var domino = _Domino.Copy(Owner).Get<Domino>()!;
        domino.DoSetup(bone, owner, place, size, isHidden);
        mDominoes.Add(domino);
        return domino;
    }

    private static bool IsUpright(DominoTile slot) => slot.index._Row != slot.linkedTileIndex._Row;

    private Vector3 PlaceOf(DominoTile slot) => (PlaceOf(slot.index) + PlaceOf(slot.linkedTileIndex)) / 2;

    private Vector3 PlaceOf(TileIndex tile) => _Board.Position + new Vector3(tile._Col - (Columns - 1) / 2f, 0, tile._Row - (Rows - 1) / 2f);
}
