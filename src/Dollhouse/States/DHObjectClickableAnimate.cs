namespace DEZidaz;

using ItemState = Dollhouse.ItemState;

/// <summary>A thing that stays as it was left: a lamp, a tap, a curtain.</summary>
public class DHObjectClickableAnimate : ObjectClickableAnimate
{
    /// <summary>Where the room or staircase stands to which this thing belongs.</summary>
    protected Vector3 mParentPosition;

    /// <summary>The look that was last brought back; -1 for none.</summary>
    protected int curIdx = -1;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (curIdx != -1)
            PlayAnimatorInfos(curIdx);
    }

    protected override void Start()
    {
        base.Start();
        FindParent();
    }

    public override void OnActivate()
    {
        base.OnActivate();
        DHAnalyticsManager.UpdateAnalyticDataValue(DHAnalyticsManager.ObjectInteractionKey, 1);
    }

    public override void PlayNextAnimatorInfos()
    {
        base.PlayNextAnimatorInfos();
        curIdx = mNextAnimatorIndex;
        Remember(mNextAnimatorIndex);
    }

    /// <summary>Before it leaves its place, so that what comes there next doesn't look like it.</summary>
    public void OnTakenUp()
    {
        if (mNextAnimatorIndex > 0)
            Remember(0);
    }

    /// <summary>At a new place it looks as before.</summary>
    public void OnPutDown()
    {
        if (mNextAnimatorIndex > 0)
            Remember(mNextAnimatorIndex);
    }

    public void SetSavedState(int index)
    {
        PlayAnimatorInfos(index);
        curIdx = index;
    }

    private void Remember(int state)
    {
        FindParent();
        if (DHStateManager.pInstance is { } states)
            states.SetItemState(
                PlaceText.Of(mParentPosition),
                new ItemState { _Position = PlaceText.Of(Transform.Position), _State = state }
            );
    }

    private void FindParent()
    {
        if (Owner.GetAbove<DollhouseRoom>() is { } room)
            mParentPosition = room.Transform.Position;
        else if (Owner.GetAbove<DollhouseStairway>() is { } stairs)
            mParentPosition = stairs.Transform.Position;
    }
}
