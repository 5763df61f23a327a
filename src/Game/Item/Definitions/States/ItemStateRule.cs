namespace DEZidaz.Item;

using System.Xml.Serialization;

public class ItemStateRule
{
    [XmlElement("Criterias")]
    public ItemStateCriteria[]? Criterias;
    public CompletionAction? CompletionAction;
}
