namespace ZVQMiniGames.Sorting.ConveyorBelt;

using System.Collections;

/// <summary>Takes in a boat that comes to it, leads it over a way of its own and lets it go on.</summary>
public class FourTileBox : Component
{
    /// <summary>Through which boats come and go.</summary>
    public PlugAndGate[] _PlugAndGate = [];

    /// <summary>The tile over which the boat leaves.</summary>
    protected TileData? mExitTile;

    /// <summary>A boat waits in the middle.</summary>
    protected bool mIsPlayerEntered;
    protected WaypointPath? mPathToMove;
    protected Bot? mBot;

    /// <summary>False if the boat goes elsewhere.</summary>
    public virtual bool OnEnterFourTileBox(Bot bot, TileData currentTile, TileData entryTile)
    {
        if ((entryTile._IsLinkedTile ? entryTile._LinkedTileObject : entryTile.Owner) != Owner)
            return false;
        mBot = bot;
        return true;
    }

    public virtual void MoveOnPath(Action action) => mBot!.Follow(mPathToMove!, action);

    public virtual void OnPlayerReachedToCenter(Bot player) => mIsPlayerEntered = true;

    /// <summary>Keeps the boat in the middle until it is let go.</summary>
    public IEnumerator Wait()
    {
        var bot = mBot!;
        OnPlayerReachedToCenter(bot);
        while (mIsPlayerEntered)
            yield return null;
        // The next boat may be here before this one is out.
        var exit = mExitTile!;
        if (bot != null)
            MoveOnPath(() => Leave(bot, exit));
    }

    public void FindNearestGateAndPlug(TileData tile, out SceneObject? gate, out SceneObject? plug)
    {
        var nearest = _PlugAndGate.MinBy(one => Vector3.Distance(one.GetPosition(), tile.Transform.Position));
        gate = nearest?._Gate;
        plug = nearest?._Plug;
    }

    protected virtual void Leave(Bot bot, TileData exit) => bot.MoveOnTile(exit);

    protected WaypointPath FindPath(SceneObject gate) => Array.Find(_PlugAndGate, one => one._Gate == gate)!._Path;

    /// <summary>An opening: closed where no flume meets it, else with a gate.</summary>
    [SceneRecord]
    public class PlugAndGate
    {
        public SceneObject? _Plug;
        public SceneObject? _Gate;

        /// <summary>Leads from here to the middle.</summary>
        public WaypointPath _Path;

        public Vector3 GetPosition() =>
            _Plug != null ? _Plug.Transform.Position
            : _Gate != null ? _Gate.Transform.Position
            : Vector3.Zero;
    }
}
