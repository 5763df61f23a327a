/*
 * Tells AchievementService.ApplyRewards which game, level and difficulty were played, and by whom.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Request for the reward of a game's level.</summary>
[XmlRoot("ARRES")]
public class ApplyRewardsRequest
{
    [XmlElement("GID")]
    public int GameID;

    [XmlElement("LID")]
    public int LevelID;

    [XmlElement("LDID")]
    public int LevelDifficultyID;

    /// <summary>
    /// A caller that doesn't set this asks for a win's reward; a lost level has to say
    /// LevelFailure.
    /// </summary>
    [XmlElement("LRT")]
    public LevelRewardType LevelRewardType = LevelRewardType.LevelCompletion;

    [XmlElement("RPEMS")]
    public RaisedPetEntityMap[]? RaisedPetEntityMaps;

    [XmlElement("AGN")]
    public Gender AvatarGender;

    [XmlElement("LOC")]
    public string? Locale;
}
