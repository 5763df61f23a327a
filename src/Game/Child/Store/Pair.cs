namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Key-value pair that the server stores for a child.</summary>
public class Pair
{
    public string? PairKey;
    public string? PairValue;

    /// <summary>Time of the last change, set by the server.</summary>
    public DateTime UpdateDate;

    /// <summary>Version of the value. Without it, the response to an earlier save would confirm a later change.</summary>
    [XmlIgnore]
    internal int mChange;

    /// <summary>Version that was sent last; -1 after a failure.</summary>
    [XmlIgnore]
    internal int mSent;

    /// <summary>True if the pair is to be sent with the next request.</summary>
    [XmlIgnore]
    internal bool mIsWanted;

    /// <summary>Version that the server has confirmed.</summary>
    [XmlIgnore]
    internal int mSaved;
}
