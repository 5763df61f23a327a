namespace ZVQMiniGames.Sorting.ConveyorBelt;

using System.Collections;

/// <summary>
/// Base class of the boxes on the board, the dial and the signs: takes over a boat that arrives, leads it along a path of its own and lets
/// it go on.
/// </summary>
public class FourTileBox : Component
{
    /// <summary>Openings through which boats come and go.</summary>
    public PlugAndGate[] _PlugAndGate = [];

    /// <summary>Tile over which the boat leaves.</summary>
    protected TileData? mExitTile;

    /// <summary>True while a boat waits in the middle.</summary>
    protected bool mIsPlayerEntered;
    protected WaypointPath? mPathToMove;
    protected Bot? mBot;

    /// <summary>Takes over an arriving boat. Returns false if it is heading for another box.</summary>
    public virtual bool OnEnterFourTileBox(Bot bot, TileData currentTile, TileData entryTile)
    {
        if ((entryTile._IsLinkedTile ? entryTile._LinkedTileObject : entryTile.Owner) != Owner)
            return false;
        mBot = bot;
        return true;
    }

    public virtual void MoveOnPath(Action action) => mBot!.Follow(mPathToMove!, action);

    public virtual void OnPlayerReachedToCenter(Bot player) => mIsPlayerEntered = true;

    /// <summary>Routine (a coroutine) that holds the boat in the middle until it is released.</summary>
    public IEnumerator Wait()
    {
        var bot = mBot!;
        OnPlayerReachedToCenter(bot);
        while (mIsPlayerEntered)
            yield return null;
        // Keep the exit of this boat, as the next one may arrive before it has left.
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

    /// <summary>An opening. It has a gate where a flume meets it, and is plugged otherwise.</summary>
    [SceneRecord]
    public class PlugAndGate
    {
        public SceneObject? _Plug;
        public SceneObject? _Gate;

        /// <summary>Leads from the opening to the middle.</summary>
        public WaypointPath _Path;

        public Vector3 GetPosition() =>
            _Plug != null ? _Plug.Transform.Position
            : _Gate != null ? _Gate.Transform.Position
            : Vector3.Zero;
    }
}
