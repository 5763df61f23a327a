namespace DEZidaz;

/// <summary>Loading texts for one occasion, by scene.</summary>
[SceneRecord]
public class TextDataByLoadType
{
    public LoadingTextType _Type;
    public List<TextData> _DataBySceneName = [];
    public float _DelayBwLoadTextsInSecs;
}
