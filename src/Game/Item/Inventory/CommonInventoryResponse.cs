namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Reply to a save, a purchase, or the opening of loot boxes.</summary>
[XmlRoot("CIRS")]
public class CommonInventoryResponse
{
    [XmlElement("s")]
    public bool Success;

    /// <summary>Rows that units were added to; for purchases, one entry per unit.</summary>
    [XmlElement("cids")]
    public CommonInventoryResponseItem[]? CommonInventoryIDs;

    [XmlElement("ugc")]
    public UserGameCurrency? UserGameCurrency;

    [XmlElement("pir")]
    public List<PrizeItemResponse> PrizeItems = [];
}
