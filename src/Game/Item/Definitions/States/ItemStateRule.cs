namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Conditions for the end of an item's state, and what happens then.</summary>
public class ItemStateRule
{
    [XmlElement("Criterias")]
    public ItemStateCriteria[]? Criterias;
    public CompletionAction? CompletionAction;
}
