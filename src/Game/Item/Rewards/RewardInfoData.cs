namespace DEZidaz;

/// <summary>Appearance of one type of reward.</summary>
[SceneRecord]
public class RewardInfoData
{
    public int _PointType;
    public Sprite? _Sprite;

    /// <summary>Text after every amount but 1.</summary>
    public LocaleString _Description = new("");
    public LocaleString _DescriptionFor1 = new("");
}
