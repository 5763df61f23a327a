namespace DEZidaz;

using System.Xml.Serialization;

public class ReloadOnMinimizeScenes
{
    [XmlElement("SceneNames")]
    public List<string>? SceneNames;
}
