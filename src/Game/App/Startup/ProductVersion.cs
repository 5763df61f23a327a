namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The current version of every product.</summary>
public class ProductVersion
{
    [XmlElement("Product")] public Entry[]? Product;

    public class Entry
    {
        public int ProductID;
        public string? Version;
    }
}
