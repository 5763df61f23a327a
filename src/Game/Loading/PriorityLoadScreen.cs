namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>
/// Pictures for the loading screen when a certain level is entered or left. They are shown once in <see cref="Frequency"/> + 1 times.
/// </summary>
public class PriorityLoadScreen
{
    [XmlElement("LoadScreen")]
    public LoadScreen[]? LoadScreen;

    [XmlAttribute]
    public int Frequency;

    [XmlAttribute]
    public string EnterScene = "";

    [XmlAttribute]
    public string ExitScene = "";

    [XmlIgnore]
    public int pCurrentFrequency { get; set; }

    [XmlIgnore]
    public int pCurrentLoadScreenIndex
    {
        get;
        set => field = value == (LoadScreen?.Length ?? 0) ? 0 : value;
    }

    public bool IsSceneNameMatching(bool isExit, string sceneName) =>
        EnterScene.Length == 0 && ExitScene.Length == 0 ? !isExit : (isExit ? ExitScene : EnterScene) == sceneName;
}
