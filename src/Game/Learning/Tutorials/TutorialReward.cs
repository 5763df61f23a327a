namespace DEZidaz;

/// <summary>Reward that is paid once at the end of a tutorial step.</summary>
[SceneRecord]
public class TutorialReward
{
    public LocaleString _RewardDescription;
    public TutorialRewardTypes _Type;
    public int _Count;
    public int _ItemId;
}
