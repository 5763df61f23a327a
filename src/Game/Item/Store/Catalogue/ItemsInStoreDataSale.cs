namespace DEZidaz.Store;

using System.Xml.Serialization;

/// <summary>A price change of some items of a store, for a while.</summary>
[XmlRoot("SL")]
public class ItemsInStoreDataSale
{
    [XmlElement("pcid")]
    public int PriceChangeId;

    /// <summary>The part that is taken off: 0.25 is a quarter.</summary>
    [XmlElement("m")]
    public float Modifier;

    [XmlElement("ic")]
    public string? Icon;

    [XmlElement("rid")]
    public int? RankId;

    [XmlElement("iids")]
    public int[]? ItemIDs;

    [XmlElement("cids")]
    public int[]? CategoryIDs;

    [XmlElement("sd")]
    public DateTime? StartDate;

    [XmlElement("ed")]
    public DateTime? EndDate;

    public bool IsOutdated() => ServerTime.pCurrentTime < StartDate || ServerTime.pCurrentTime > EndDate;

    public bool HasCategory(int inCategoryID) => CategoryIDs != null && CategoryIDs.Contains(inCategoryID);
}
