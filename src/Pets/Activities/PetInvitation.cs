namespace DEZidaz.Pet.Activity;

/// <summary>
/// Idle prompt of the pet activities: says the next step, and opens the tray for a child who hasn't picked an item yet.
/// </summary>
public class PetInvitation : Invitation
{
    private UIActivities mTray;
    private SoundClip mChooseVO;

    protected override void OnCreate()
    {
        base.OnCreate();
        mTray = Get<UIActivities>()!;
        mChooseVO = _VOs[0];
    }

    public override void OnIdlePlay()
    {
        var choose = mTray.pIsEmpty ? mTray._RefillVO : mChooseVO;
        if (mTray.m_UIActivitiesMenu.pActivityManager.OrNull()?.FindNextStep(choose) is not { } step)
        {
            WaitAnew();
            return;
        }
        if (step == mChooseVO)
            mTray.OpenActivityTray();
        SetIdleVOs([step]);
        base.OnIdlePlay();
    }
}
