/*
 * Describes a discount and the items it covers, by item id or by category; StoreData matches it to
 * the items of its store.
 */
namespace DEZidaz.Store;

using System.Xml.Serialization;

/// <summary>Temporary sale of some of a store's items.</summary>
[XmlRoot("SL")]
public class ItemsInStoreDataSale
{
    [XmlElement("pcid")]
    public int PriceChangeId;

    /// <summary>Discount as a fraction: 0.25 takes off a quarter.</summary>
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

    /// <summary>
    /// Also true before the start. A missing date compares as false, so that side stays open.
    /// </summary>
    public bool IsOutdated() => ServerTime.pCurrentTime < StartDate || ServerTime.pCurrentTime > EndDate;

    public bool HasCategory(int inCategoryID) => CategoryIDs != null && CategoryIDs.Contains(inCategoryID);
}
