namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Lessons that a child has mastered.</summary>
public class MasteryData
{
    [XmlElement("Lesson")]
    public MasteryDataLesson[]? Lesson;
}
