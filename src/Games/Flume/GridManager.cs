namespace ZVQMiniGames.Sorting.ConveyorBelt;

using DEZidaz.Graphics;
using DEZidaz.Tween;

/// <summary>Builds a board out of tiles, and opens the dial's gates.</summary>
public class GridManager : Component
{
    private const float Flow = -.5f, DoorTime = .3f, DoorDepth = 1;

    private static readonly Dictionary<string, string> Models = new()
    {
        ["TILE_STRAIGHT_TOPDOWN"] = "flume-topdown",
        ["TILE_STRAIGHT_LEFTRIGHT"] = "flume-leftright",
        ["TILE_CURVED_TOPLEFT"] = "flume-topleft",
        ["TILE_CURVED_TOPRIGHT"] = "flume-topright",
        ["TILE_CURVED_BOTTOMLEFT"] = "flume-bottomleft",
        ["TILE_CURVED_BOTTOMRIGHT"] = "flume-bottomright",
        [TileData.SwitcherDial] = "flume-dial",
    };

    private static readonly Dictionary<string, (string Model, float Scale)> Decoration = new() { ["DECOR_WINDMILL"] = ("kit-windmill", .33f), ["DECOR_LIGHTHOUSE"] = ("kit-lighthouse", .3f) };

    public Material _Water;

    /// <summary>Degrees a second of the mill's sails: always, and after a boat that was sent right.</summary>
    private const float Breeze = 25, Gust = 300;

    /// <summary>Where the sails hang on the mill.</summary>
    private static readonly Vector3 Hub = new(0, 3.5f, 1.05f);

    private SceneObject mDial = null!;
    private SceneObject? mSails;
    private float mWind = Breeze;

    public GridSave pGrid { get; private set; } = null!;

    /// <summary>Where boats wait for the child.</summary>
    public Vector3 pMiddle => mDial.FindBelow("Middle")!.Transform.Position;

    public void GenerateGrid(GridSave grid)
    {
        pGrid = grid;
        foreach (var tile in grid.pTiles)
        {
            var place = GridSave.PlaceOf(tile.pRow, tile.pColumn);
            if (Decoration.TryGetValue(tile._TileType, out var thing)) Decorate(thing.Model, thing.Scale, place + new Vector3(.5f, 0, -.5f));
            else if (tile._TileType == TileData.AnswerScanner)
            {
                var sides = grid.OpeningsOf(tile);
                Put($"flume-{string.Concat(sides).ToLowerInvariant().Replace("topbottom", "topdown", StringComparison.Ordinal)}", place);
                Put("flume-sign", place);
            }
            else if (Put(Models[tile._TileType], place) is var made && tile._TileType == TileData.SwitcherDial) mDial = made;
            if (tile._ChuteType is TileData.Entry or TileData.Exit) Put(tile._ChuteType == TileData.Entry ? "flume-entry" : "flume-exit", place, FindTurn(tile));
        }
        foreach (var side in Enum.GetNames<Side>().SelectMany(side => new[] { side + "1", side + "2" }))
        {
            var route = Array.Find(grid.pRoutes, route => route.Gate == side);
            mDial.FindBelow("Plug" + side)!.Active = route == null;
            mDial.FindBelow("Gate" + side)!.Active = route is { Chute: TileData.Exit };
        }
    }

    /// <summary>The door of a gate sinks, or comes up again behind a boat.</summary>
    public void OpenGate(string gate, bool isOpen = true)
    {
        var door = mDial.FindBelow("Door" + gate)!;
        Tween.MoveLocalTo(door, door.Transform.LocalPosition, new Vector3(0, isOpen ? -DoorDepth : 0, 0), new TweenParam(DoorTime, EaseType.EaseInOutQuad));
    }

    public void Blow() => mWind = Gust;

    protected override void Update()
    {
        if (mSails == null) return;
        mWind = Math.Max(Breeze, mWind - (Gust - Breeze) / 2 * Clock.Delta);
        mSails.Transform.Rotate(new Vector3(0, 0, mWind * Clock.Delta));
    }

    private void Decorate(string model, float scale, Vector3 place)
    {
        var thing = Put(model, place, 180);
        thing.Transform.LocalScale = new Vector3(scale);
        if (model != "kit-windmill") return;
        mSails = Library.Load<Template>("kit-windmill-sails")!.Copy(thing);
        mSails.Transform.LocalPosition = Hub;
    }

    /// <summary>Chutes are made for the lower edge.</summary>
    private static float FindTurn(TileData tile) => tile.pColumn == 0 ? 90 : tile.pColumn == GridSave.Columns - 1 ? -90 : tile.pRow == 0 ? 180 : 0;

    private SceneObject Put(string model, Vector3 place, float turn = 0)
    {
        var made = Library.Load<Template>(model)!.Copy(Owner);
        (made.Transform.LocalPosition, made.Transform.LocalEuler) = (place, new Vector3(0, turn, 0));
        if (made.FindBelow("Water")?.Get<Renderer>() is not { } water) return made;
        water.SharedMaterials = [_Water];
        var flow = water.Owner.Add<ScrollUV>();
        (flow._Material, flow._VSpeed) = (_Water, Flow);
        return made;
    }
}
