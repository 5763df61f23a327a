/*
 * Hands the earned rewards to a widget for display; a click on the OK button ends the exclusive
 * state and destroys the owner, so each display serves only once.
 */
namespace DEZidaz;

/// <summary>Shows what was earned, until the child has seen it.</summary>
public class UIRewardDisplay : UI
{
    public List<RewardInfoData> _RewardInfoData = [];
    public RewardWidget _RewardWidget;
    public UIWidget? _BtnOk;

    public virtual void AddAchievementRewards(AchievementReward[] rewards)
    {
        if (pVisible) SetExclusive();
        _RewardWidget.SetRewards(_RewardInfoData, rewards, null, null);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BtnOk) return;
        // Given up first, while the screen still exists.
        RemoveExclusive();
        Destroy(Owner);
    }
}
