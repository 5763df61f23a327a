namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Scenes that are reloaded after a long time in the background.</summary>
public class ReloadOnMinimizeScenes
{
    [XmlElement("SceneNames")]
    public List<string>? SceneNames;
}
