/*
 * Turns the sorted floor lists in mRoomsDict into scene pieces around the rooms. HousePlan decides
 * which pieces are needed; the code here copies the templates, places them and records the copies
 * in one list per kind, through which the next update destroys them. UpdateDollhouse fills
 * mRoomsDict first, then calls the Update methods, with stairs before walls because UpdateWalls
 * looks up the flights in mStairs. Base, walls, pillars and roofs are rebuilt whole, while lower
 * flights of stairs stay. Roofs start hidden and are revealed by a coroutine.
 */
namespace DEZidaz;

using System.Collections;
using DEZidaz.Room;

/// <summary>Structure of the house: rebuilds stairs, ground, walls, pillars and roofs after rooms have been added or removed.</summary>
public partial class DollhouseManager
{
    public void UpdateStairway()
    {
        if (!mUpdateStairway)
            return;
        // The top flight has a shape of its own, so the former one is replaced, too.
        var kept = Math.Max(Math.Min(mStairs.Count - 1, pFloorCount), 0);
        // Growing from two floors to three, Count and pFloorCount are both 2, so kept is 1: flight
        // 0 stays, flight 1 goes, and the loop below builds 1 and 2. With no stairs yet, the
        // minimum of -1 is raised to 0.
        mStairs.Skip(kept).ToList().ForEach(Destroy);
        mStairs.RemoveRange(kept, mStairs.Count - kept);
        for (var floor = kept; floor <= pFloorCount; floor++)
            InstantiateStairway(floor);
        mUpdateStairway = false;
    }

    public void UpdateBase()
    {
        Clear(mBase);
        var (left, right) = HousePlan.Reach(mRoomsDict.Values);
        InstantiateBase(_StairwayBase, 0);
        // Left is the side of positive x, hence the factor 1 here and -1 for the right.
        LayTiles(HousePlan.TilesFor(left, mStairwayWidth), 1, _LeftFillerBase);
        LayTiles(HousePlan.TilesFor(right, mStairwayWidth), -1, _RightFillerBase);
    }

    public void UpdateWalls()
    {
        Clear(mWalls);
        foreach (var (floor, rooms) in mRoomsDict)
        {
            for (var i = 0; i < rooms.Count; i++)
            {
                if (
                    rooms[i]._Object.Get<DollhouseRoom>() is not { } room
                    || room._LeftMarker == null
                    || room._RightMarker == null
                    || room._DoorwayMarker == null
                )
                    continue;
                (room._LeftWallObject, room._RightWallObject, room._DoorwayObject) = BuildWalls(
                    HousePlan.WallsOf(rooms, i),
                    room._LeftMarker,
                    room._RightMarker,
                    room._DoorwayMarker,
                    room.Owner
                );
                Paper(room, room._LeftWallObject, room._RightWallObject);
            }
            // The index in mStairs is the floor number; a floor without a flight still gets the
            // walls of its rooms.
            if (floor >= mStairs.Count || mStairs[floor].Get<DollhouseStairway>() is not { } stairs)
                continue;
            (stairs._LeftWallObject, stairs._RightWallObject, stairs._DoorwayObject) = BuildWalls(
                HousePlan.WallsOfStairs(rooms),
                stairs._LeftMarker,
                stairs._RightMarker,
                stairs._DoorwayMarker,
                stairs.Owner
            );
            RoomManager.SetObjectTexture(
                _StairsPaper,
                [.. stairs._LeftWallObject.GetAllBelow<Renderer>(), .. stairs._RightWallObject.GetAllBelow<Renderer>()],
                "wall"
            );
        }
    }

    public void UpdatePillars()
    {
        Clear(mPillars);
        foreach (var pillar in HousePlan.PillarsOf(mRoomsDict))
            InstantiatePillar(pillar);
    }

    public void UpdateRoofs()
    {
        Clear(mRoofs);
        // A roof keeps the x and z of its room but sits at the ceiling: with a room height of 4,
        // the roof over floor 1 is at 8.
        foreach (var (room, floor) in HousePlan.RoofsOf(mRoomsDict))
            InstantiateRoof(_FullRoof, room._Object.Transform.Position with { Y = _RoomHeight * (floor + 1) });
        InstantiateRoof(_StairwayRoof, new Vector3(0, _RoomHeight * (pFloorCount + 1), 0));
        ShowRoofs(true);
    }

    /// <summary>Coroutine: shows the roofs one after the other, or hides them all at once.</summary>
    public IEnumerator EnableRoofsWithDelay(bool show)
    {
        if (!show)
        {
            foreach (var roof in mRoofs)
                roof.Active = false;
            yield break;
        }
        _DollhouseAudio.Play(_DollhouseAudio._RoofLoadSFX);
        // The loop pauses between roofs, and UpdateRoofs may clear mRoofs meanwhile. Walking a
        // copy keeps that from breaking the enumeration, and the null check passes over roofs
        // destroyed since.
        foreach (var roof in mRoofs.ToArray())
        {
            if (roof != null)
                roof.Active = true;
            yield return Wait.Seconds(Chance.Range(0, .1f));
        }
    }

    // Replaces an animation of the roofs that is still running.
    private void ShowRoofs(bool show)
    {
        // Without the stop, a reveal still under way would switch roofs on again after a later
        // call has hidden them.
        mRoofReveal?.Stop();
        mRoofReveal = StartRoutine(EnableRoofsWithDelay(show));
    }

    private void Clear(List<SceneObject> pieces)
    {
        foreach (var piece in pieces)
            Destroy(piece);
        pieces.Clear();
    }

    /// <summary>
    /// Callers must pass the list field itself, as the comparisons below go by reference: base,
    /// roofs and pillars hand true to Fit, stairs false.
    /// </summary>
    private SceneObject Put(SceneObject template, Vector3 place, List<SceneObject> pieces)
    {
        var piece = template.Copy(place, Quaternion.Identity, Owner);
        pieces.Add(piece);
        if (_Hour != null)
            _Hour.Fit(piece, pieces == mBase || pieces == mRoofs || pieces == mPillars);
        return piece;
    }

    /// <summary>
    /// Appends to mStairs, so floors must be built in ascending order to keep index and floor
    /// equal.
    /// </summary>
    private void InstantiateStairway(int floor)
    {
        var template = HousePlan.StairsOf(floor, pFloorCount) switch
        {
            HousePlan.Stairs.LeftBase => _StairwayLeftBase,
            HousePlan.Stairs.LeftTop => _StairwayLeftTop,
            HousePlan.Stairs.RightTop => _StairwayRightTop,
            HousePlan.Stairs.Left => _StairwayLeft,
            _ => _StairwayRight,
        };
        var piece = Put(template, new Vector3(0, _RoomHeight * floor, 0), mStairs);
        var renderers = piece.GetAllBelow<Renderer>();
        RoomManager.SetObjectTexture(_StairsPaper, renderers, "wall");
        RoomManager.SetObjectTexture(_StairsFloor, renderers, "floor");
        if (pAddingRoom)
            PlayLoadAnim(piece);
    }

    private void LayTiles(int count, int side, SceneObject filler)
    {
        for (var i = 1; i <= count; i++)
        {
            // Centre of tile i, counted outwards from the edge of the stairway. If the stairway
            // were 4 wide and a tile 2, tile 1 would be centred at 3 and span 2 to 4; as the last
            // one, it would get its filler at 4.
            var x = HousePlan.Tile * i + mStairwayWidth / 2 - HousePlan.Tile / 2;
            InstantiateBase(_FullBase, side * x);
            if (i == count)
                InstantiateBase(filler, side * (x + HousePlan.Tile / 2));
        }
    }

    private void InstantiateBase(SceneObject template, float x)
    {
        var piece = Put(template, new Vector3(x, 0, 0), mBase);
        if (piece.Get<DollhouseBase>() is { } tile)
            tile._DollhouseManager = this;
    }

    private void InstantiatePillar(HousePlan.Pillar pillar)
    {
        // The height comes from the pillar's floor, not from the room that lends its x and z.
        var place = pillar.Room._Object.Transform.Position with { Y = _RoomHeight * pillar.Floor };
        Put(pillar.IsLeft ? _FullPillarLeft : _FullPillarRight, place, mPillars);
        if (pillar.HasSupport)
            Put(pillar.IsLeft ? _FullPillarLeftSupport : _FullPillarRightSupport, place, mPillars);
    }

    private void InstantiateRoof(SceneObject template, Vector3 place) => Put(template, place, mRoofs).Active = false;

    /// <summary>
    /// Each side gets a piece, either door or blocker; only the doorway can be null.
    /// </summary>
    private (SceneObject Left, SceneObject Right, SceneObject? Doorway) BuildWalls(
        HousePlan.Walls walls,
        Transform left,
        Transform right,
        Transform doorway,
        SceneObject owner
    ) =>
        (
            InstantiateWallItem(walls.HasLeftDoor ? _DoorLeft : _BlockerLeft, left, owner),
            InstantiateWallItem(walls.HasRightDoor ? _DoorRight : _BlockerRight, right, owner),
            walls.HasDoorway ? InstantiateWallItem(_Doorway, doorway, owner) : null
        );

    /// <summary>
    /// Does the work of Put for pieces that hang under a given parent and stand at a marker. Adding
    /// them to mWalls lets the next UpdateWalls remove them.
    /// </summary>
    private SceneObject InstantiateWallItem(SceneObject template, Transform marker, SceneObject parent)
    {
        var piece = template.Copy(marker.Position, Quaternion.Identity, parent);
        piece.Transform.LocalScale = Vector3.One;
        mWalls.Add(piece);
        if (_Hour != null)
            _Hour.Fit(piece, false);
        return piece;
    }

    // Applies the room's wallpaper to its side walls.
    private void Paper(DollhouseRoom room, params ReadOnlySpan<SceneObject> walls)
    {
        // A room without a surface of the wall category leaves its walls with the look of their
        // templates.
        if (room._CustomizableTextureObjects.Find(surface => surface._Category == _WallTexCategory) is not { } surface)
            return;
        var material = surface._MaterialName.ToLowerInvariant();
        var texture = FindWallTextureName(surface._Renderers, material);
        foreach (var wall in walls)
            if (wall.GetBelow<Renderer>(true) is { } renderer)
                RoomManager.SetObjectTexture(texture, [renderer], material);
    }

    /// <summary>
    /// Expects materialName in lower case, since only the materials' own names are lowered here. A
    /// partial match is enough: "blue" finds "WallBlue". The result is null if no material matches.
    /// </summary>
    private static Texture? FindWallTextureName(List<Renderer> renderers, string materialName) =>
        renderers
            .SelectMany(renderer => renderer.Materials)
            .FirstOrDefault(material =>
                material.Name.ToLowerInvariant().Contains(materialName, StringComparison.Ordinal)
            )
            ?.MainTexture;
}
