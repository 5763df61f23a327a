namespace ZVQMiniGames.Correspond.Critter;

using DEZidaz.Tween;

/// <summary>Drag and drop: items are taken out of their boxes and given to the critters.</summary>
public partial class UIMain
{
    private const float FlyTime = .3f;
    private const float PutOnTime = .15f;

    private static readonly Color Wrong = new(.9f, .21f, .17f, 1);

    private CritterItem? mDragItem;

    /// <summary>Critter off which the carried item was taken; null if it comes from a box or the floor.</summary>
    public Critter? pLastWearer { get; private set; }

    protected override void Update()
    {
        base.Update();
        foreach (var critter in mCritters)
        {
            var isWrong = pShowsWrong && Array.Exists(Asked, kind => critter.pSlots[kind] == null);
            critter.pLight.pColor = isWrong ? Wrong : Color.White;
            critter.pLight.pVisible = isWrong || mDragItem != null && FindBelow(mDragItem) == critter;
        }
    }

    /// <summary>Suggests an item and a critter that lacks it, or the button once all are dressed.</summary>
    public (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (pState != WidgetState.INTERACTIVE)
            return null;
        if (mDragItem != null)
            return (
                mCritters.Find(critter => critter.pSlots[mDragItem.pKind] == null) is { } needy
                    ? needy.pHotSpot.Owner
                    : _RecycleBin.Owner,
                null
            );
        var isReady = CheckIfSequenceIsCorrect() == null;
        if (isReady == isRight)
            return (mDoneButton.Owner, null);
        if (!isRight)
            return (mDoneButton.Owner, null);
        foreach (var critter in mCritters)
        foreach (var kind in Asked)
            if (critter.pSlots[kind] == null)
                return (_Boxes[kind].Owner, critter.pHotSpot.Owner);
        return null;
    }

    /// <summary>Sets the hit targets: the critters while an item is carried, otherwise the items that they wear.</summary>
    private void SetCarrying(bool isCarrying)
    {
        foreach (var critter in mCritters)
        {
            critter.pHotSpot.pCanReceiveInput = isCarrying;
            foreach (var item in critter.pSlots)
                if (item != null)
                    item.pCanReceiveInput = !isCarrying;
        }
    }

    /// <summary>Called when an item is picked up out of a box, from the floor or off a critter.</summary>
    private void OnPicked(UIWidget widget)
    {
        pShowsWrong = false;
        if (mDragItem != null)
            TakeAway(mDragItem);
        if (_Fingers.pTaps.IsSettling(widget) || pState != WidgetState.INTERACTIVE)
        {
            widget.DetachFromPointer();
            _Fingers.pSelectedWidget = null;
            return;
        }
        var box = Array.IndexOf(_Boxes, widget);
        var place = widget.pPosition;
        mDragItem = box >= 0 ? CreateItem(box) : (CritterItem)widget;
        pLastWearer = mDragItem.pWearer;
        if (pLastWearer != null)
        {
            pLastWearer.pSlots[mDragItem.pKind] = null;
            mDragItem.pWearer = null;
        }
        mLoose.Remove(mDragItem);
        // It may have been caught while flying back to its box.
        Tween.Stop(mDragItem.Owner);
        // Draws it in front of the stage and the boxes.
        AddWidget(mDragItem);
        mDragItem.pPosition = place;
        mDragItem.pLocalScale = mGameWidget.pLocalScale;
        if (box >= 0)
            _Fingers.UpdateSelectedWidget(mDragItem);
        Effects.Play(_PickupSFX);
        SetCarrying(true);
    }

    private void OnDropped(UIWidget? dropped, UIWidget? background, Vector3 previousLocalPosition)
    {
        if (dropped == null || dropped != mDragItem)
            return;
        var item = mDragItem;
        mDragItem = null;
        SetCarrying(false);
        var box = background == null ? -1 : Array.IndexOf(_Boxes, background);
        if (FindBelow(item) is { } critter)
        {
            if (critter.pSlots[item.pKind] is var old && old != null)
            {
                AddWidgetAt(old, this);
                FlyHome(old);
            }
            var place = item.pPosition;
            DropItemOnCritter(item, critter);
            item.Owner.GlideFrom(place, PutOnTime);
            _Fingers.pTaps.Settle(item);
            Effects.Play(_PutDownSFX);
        }
        else if (background == _RecycleBin)
        {
            TakeAway(item);
            Effects.Play(_RecycleSFX);
        }
        else if (background == null && FindFloor(item) is { } floor)
        {
            DropOnStep(item, floor);
        }
        else
        {
            if (box >= 0 && box != item.pKind)
                Effects.Play(_WrongBinSFX);
            FlyHome(item);
        }
    }

    /// <summary>Puts an item on a critter, in front of what that already wears.</summary>
    private void DropItemOnCritter(CritterItem item, Critter critter)
    {
        mGameWidget.AddWidget(item);
        item.pLocalScale = Vector3.One;
        item.pLocalPosition =
            critter.pHotSpot.pLocalPosition + new Vector3(CritterRules.GetOffset(item.pKind, critter.pType), 0);
        critter.pSlots[item.pKind] = item;
        item.pWearer = critter;
    }

    /// <summary>Drops an item onto a step, where it can be picked up again.</summary>
    private void DropOnStep(CritterItem item, Vector3 floor)
    {
        var place = item.pPosition;
        mGameWidget.AddWidget(item);
        item.pPosition = place;
        item.pLocalScale = Vector3.One;
        mLoose.Add(item);
        Tween.MoveLocalTo(item.Owner, item.pLocalPosition, floor, new TweenParam(FlyTime, EaseType.EaseInQuad));
        Effects.Play(_PutDownSFX);
    }

    /// <summary>Returns the point on the step below an item; null if that is off the stage or taken.</summary>
    private Vector3? FindFloor(CritterItem item)
    {
        var place = mGameWidget.pRectTransform!.ToLocal(item.pPosition);
        var steps = Steps.Where(step => step <= place.Y).ToArray();
        if (steps.Length == 0 || place.X is < StepLeft or > StepRight || place.Y > StageHeight)
            return null;
        var floor = new Vector2(place.X, steps.Max());
        return IsFree(item, floor) ? new Vector3(floor, 0) : null;
    }

    /// <summary>Returns the nearest critter within reach of an item, or null.</summary>
    private Critter? FindBelow(CritterItem item)
    {
        var place = mGameWidget.pRectTransform!.ToLocal(item.pPosition);
        return mCritters
            .Where(critter => FindReach(critter).Contains(new Vector2(place.X, place.Y)))
            .MinBy(critter => Vector3.Distance(critter.pHotSpot.pLocalPosition, place));
    }

    private void FlyHome(CritterItem item) =>
        Tween.MoveTo(
            item.Owner,
            item.pPosition,
            _Boxes[item.pKind].pPosition,
            new TweenParam(FlyTime, EaseType.EaseInQuad, _ => TakeAway(item))
        );

    private void TakeAway(CritterItem item)
    {
        if (item == mDragItem)
            mDragItem = null;
        if (item != null)
            RemoveWidget(item, true);
    }

    private void AddWidgetAt(CritterItem item, UI screen)
    {
        var place = item.pPosition;
        screen.AddWidget(item);
        item.pPosition = place;
        item.pWearer = null;
    }
}
