namespace DEZidaz;

/// <summary>How one kind of reward is shown.</summary>
[SceneRecord]
public class RewardInfoData
{
    public int _PointType;
    public Sprite? _Sprite;

    /// <summary>Stands behind every amount but 1.</summary>
    public LocaleString _Description = new("");
    public LocaleString _DescriptionFor1 = new("");
}
