namespace DEZidaz.Currency;

using System.Xml.Serialization;

/// <summary>Balance of a user.</summary>
public class UserGameCurrency
{
    [XmlElement("id")]
    public int? UserGameCurrencyID;

    [XmlElement("uid")]
    public Guid? UserID;

    /// <summary>Coins.</summary>
    [XmlElement("gc")]
    public int? GameCurrency = 0;

    /// <summary>Gems.</summary>
    [XmlElement("cc")]
    public int? CashCurrency = 0;
}
