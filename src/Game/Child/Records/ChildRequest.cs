/*
 * Carries one child's details under short XML names, which stay the same if a field is renamed.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>New details of a child.</summary>
[XmlRoot("CR")]
public class ChildRequest
{
    [XmlElement("CUID")]
    public Guid ChildUserID;

    [XmlElement("CN")]
    public string? ChildName;

    [XmlElement("CFN")]
    public string? ChildFirstName;

    [XmlElement("CLN")]
    public string? ChildLastName;

    /// <summary>
    /// Not nullable, so a date is sent even if none was set.
    /// </summary>
    [XmlElement("CDOB")]
    public DateTime ChildDOB;

    [XmlElement("CG")]
    public string? ChildGender;

    [XmlElement("CSY")]
    public Grade? ChildGrade;
}
