namespace DEZidaz;

/// <summary>Paid once when a step ends.</summary>
[SceneRecord]
public class TutorialReward
{
    public LocaleString _RewardDescription;
    public TutorialRewardTypes _Type;
    public int _Count;
    public int _ItemId;
}
