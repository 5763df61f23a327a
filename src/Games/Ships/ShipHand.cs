namespace ZVQMiniGames.LaneCross.OneToOne;

/// <summary>Takes a ship wherever it is seen, by its hull, too: what it bumps into others with is much smaller.</summary>
public class ShipHand : DragDropController
{
    /// <summary>Units of the world, from a ship's place.</summary>
    private static readonly Rect Picture = new(-1.2f, -1.5f, 2.4f, 2.7f);

    protected override void SelectDraggableItem(int inFingerID, Vector2 inPosition)
    {
        base.SelectDraggableItem(inFingerID, inPosition);
        if (pSelectedObject != null || pUIBlocked)
            return;
        var finger = LaneView.ToWorld(FromBelow(inPosition));
        var ship = Stage.FindAll<Ship>().Find(ship => Picture.Contains(finger - ship.Transform.Position.AsVector2()));
        AttachObjectToPointer(ship.OrNull()?.Owner, inFingerID);
    }
}
