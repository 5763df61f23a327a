namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A child's progress in its lessons.</summary>
public class LessonData
{
    [XmlElement("Lesson")]
    public LessonDataLesson[]? Lesson;
}
