namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The answer to saves, purchases and redeems.</summary>
[XmlRoot("CIRS")]
public class CommonInventoryResponse
{
    [XmlElement("s")]
    public bool Success;

    /// <summary>The rows that gained something; for purchases one entry for each unit.</summary>
    [XmlElement("cids")]
    public CommonInventoryResponseItem[]? CommonInventoryIDs;

    [XmlElement("ugc")]
    public UserGameCurrency? UserGameCurrency;

    [XmlElement("pir")]
    public List<PrizeItemResponse> PrizeItems = [];
}
