namespace DEZidaz;

using ItemState = Dollhouse.ItemState;

/// <summary>Clickable object that keeps its state, such as a lamp, a water tap or a curtain.</summary>
public class DHObjectClickableAnimate : ObjectClickableAnimate
{
    /// <summary>Time in which a second tap is ignored, so that a double tap doesn't undo the first one, in seconds.</summary>
    private const float DoubleTap = .5f;

    /// <summary>Position of the room or staircase to which the object belongs; part of the key of its saved state.</summary>
    protected Vector3 mParentPosition;

    /// <summary>State that is restored whenever the object is enabled; -1 for none.</summary>
    protected int curIdx = -1;

    private double mTappedAt = double.NegativeInfinity;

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

    public override void ProcessMouseUp()
    {
        if (Clock.Game - mTappedAt < DoubleTap)
            return;
        mTappedAt = Clock.Game;
        base.ProcessMouseUp();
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

    /// <summary>Called before the object is moved: clears the saved state of the old position, which another object may take.</summary>
    public void OnTakenUp()
    {
        if (mNextAnimatorIndex > 0)
            Remember(0);
    }

    /// <summary>Called after the object has been moved: saves its state for the new position.</summary>
    public void OnPutDown()
    {
        if (mNextAnimatorIndex > 0)
            Remember(mNextAnimatorIndex);
    }

    /// <summary>Closes a door that was left open, so that the next tap opens it.</summary>
    public void Close()
    {
        if (mNextAnimatorIndex > 0)
            SetSavedState(0);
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
