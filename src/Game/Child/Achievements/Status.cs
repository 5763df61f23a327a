/*
 * Translates the numbers 1 to 14 in the XML into named results for ApplyRewardsResponse.
 */
namespace DEZidaz.Achievements;

using System.Xml.Serialization;

/// <summary>Result codes of requests for rewards.</summary>
[XmlRoot("ST")]
public enum Status
{
    [XmlEnum("1")]
    Success = 1,

    /// <summary>
    /// Counts on from Success, so the value is 2 like its XML text. A member inserted in between
    /// would shift later values but not their texts.
    /// </summary>
    [XmlEnum("2")]
    Failure,

    [XmlEnum("3")]
    ItemNotFound,

    [XmlEnum("4")]
    PoolItemsNotFound,

    [XmlEnum("5")]
    InvalidItemMap,

    [XmlEnum("6")]
    ItemNotFiltered,

    [XmlEnum("7")]
    InvalidInput,

    [XmlEnum("8")]
    InvalidGameMetaData,

    [XmlEnum("9")]
    InvalidItemRarity,

    [XmlEnum("10")]
    ItemStatsPersistFailed,

    [XmlEnum("11")]
    InvalidItemPayout,

    [XmlEnum("12")]
    InvalidStatsMap,

    [XmlEnum("13")]
    InvalidPossibleStatsMap,

    [XmlEnum("14")]
    ItemStatsNotExist,
}
