namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Limits for the number of avatars that a device displays.</summary>
public class MaxMMOData
{
    [XmlAttribute]
    public int DefaultMaxMMO;

    [XmlAttribute]
    public int DefaultMaxFullMMO;

    [XmlElement("SceneData")]
    public MMOScene[]? SceneData;

    public MMOScene? FindScene(string? level) =>
        string.IsNullOrEmpty(level) || SceneData == null
            ? null
            : Array.Find(SceneData, scene => string.Equals(scene.Scene, level, StringComparison.OrdinalIgnoreCase));

    /// <summary>Limits for a single scene.</summary>
    public class MMOScene
    {
        public string? Scene;
        public int MaxMMO;
        public int MaxFullMMO;
    }
}
