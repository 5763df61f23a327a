namespace DEZidaz.Pet.Activity;

/// <summary>Tells a child that waits what comes next with its pet. Who has taken nothing yet sees what there is.</summary>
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
