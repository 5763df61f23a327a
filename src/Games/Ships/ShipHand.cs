namespace ZVQMiniGames.LaneCross.OneToOne;

/// <summary>Takes a ship wherever it is seen, by its hull, too: what it bumps into others with is much smaller.</summary>
public class ShipHand : DragDropController
{
    /// <summary>Units of the world: a ship's picture, from its place, and how far a finger may slip that only taps.</summary>
    private static readonly Rect Picture = new(-1.2f, -1.5f, 2.4f, 2.7f);
    private const float Slip = .3f;

    /// <summary>Where a finger took a ship beside its middle, which then comes to the finger only when that moves.</summary>
    private Vector2? mGrip;

    protected override void Start()
    {
        // First of all, so that the hand is free when it hears of the finger.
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
        mGrip = null;
        base.SelectDraggableItem(inFingerID, inPosition);
        if (pSelectedObject != null || pUIBlocked)
            return;
        mGrip = LaneView.ToWorld(FromBelow(inPosition));
        AttachObjectToPointer(FindShip(inPosition), inFingerID);
    }

    /// <summary>Who has tapped a ship and then taps another one wants that. A finger that only rests on a ship gives way, too.</summary>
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
