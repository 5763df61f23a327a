namespace ZVQMiniGames.LaneCross.OneToOne;

/// <summary>Drag controller that picks up a ship by any part of its picture, as its collider is much smaller.</summary>
public class ShipHand : DragDropController
{
    /// <summary>
    /// Bounds of a ship's picture relative to its position, and how far a finger may slip during a tap; both in world units.
    /// </summary>
    internal static readonly Rect Picture = new(-1.35f, -1.6f, 2.7f, 2.8f);
    private const float Slip = .3f;

    /// <summary>
    /// Point where a finger has picked up a ship. The ship moves to the finger only once that has left this point, as it could hit an animal
    /// otherwise; null from then on.
    /// </summary>
    private Vector2? mGrip;

    protected override void Start()
    {
        // Subscribe before the base class does, so that the last ship is released before the base handles the touch.
        TouchManager.OnFingerDownEvent += ChangeShips;
        base.Start();
    }

    protected override void Update()
    {
        base.Update();
        if (pSelectedObject == null || mGrip is not { } grip)
            return;
        if (
            pCurFingerID >= 0
            && ZVInput.GetFingerOrMousePos(pCurFingerID) is { } finger
            && Vector2.Distance(LaneView.ToWorld(finger.AsVector2()), grip) < Slip
        )
        {
            pSelectedObject.Transform.Position = pPickedPos;
            ComeToFinger();
        }
        else
            mGrip = null;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchManager.OnFingerDownEvent -= ChangeShips;
    }

    protected override void SelectDraggableItem(int inFingerID, Vector2 inPosition)
    {
        mGrip = LaneView.ToWorld(FromBelow(inPosition));
        base.SelectDraggableItem(inFingerID, inPosition);
        if (pSelectedObject == null && !pUIBlocked)
            AttachObjectToPointer(FindShip(inPosition), inFingerID);
    }

    /// <summary>Releases the ship in hand if another one is tapped, or if the finger that holds it only rests on the screen.</summary>
    private void ChangeShips(int inFingerID, Vector2 inPosition)
    {
        if (pTaps.pIsInHand && FindShip(inPosition) != null || IsResting && FindShip(inPosition, true) != null)
            DetachObjectFromPointer();
    }

    private bool IsResting =>
        pIsDragging
        && ZVInput.GetFingerOrMousePos(pCurFingerID) is { } finger
        && pTaps.IsResting(FromBelow(finger.AsVector2()));

    private SceneObject? FindShip(Vector2 inPosition, bool isAny = false)
    {
        var finger = LaneView.ToWorld(FromBelow(inPosition));
        return Stage
            .FindAll<Ship>()
            .Find(ship =>
                (isAny || ship.Owner != pSelectedObject)
                && Picture.Contains(finger - ship.Transform.Position.AsVector2())
            )
            .OrNull()
            ?.Owner;
    }
}
