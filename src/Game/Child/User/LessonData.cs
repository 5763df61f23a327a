namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>How far a child has come in its lessons.</summary>
public class LessonData
{
    [XmlElement("Lesson")]
    public LessonDataLesson[]? Lesson;
}
