namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>One thing that the server keeps for a child.</summary>
public class Pair
{
    public string? PairKey;
    public string? PairValue;

    /// <summary>Set by the server.</summary>
    public DateTime UpdateDate;

    /// <summary>Counts the changes, so that the answer to an earlier save doesn't hide a later one.</summary>
    [XmlIgnore]
    internal int mChange;

    /// <summary>The change that was sent last; -1 after a failure.</summary>
    [XmlIgnore]
    internal int mSent;

    /// <summary>Goes with the next request.</summary>
    [XmlIgnore]
    internal bool mIsWanted;

    /// <summary>The change that the server has confirmed.</summary>
    [XmlIgnore]
    internal int mSaved;
}
