namespace DEZidaz;

[SceneRecord]
public class TextDataByLoadType
{
    public LoadingTextType _Type;
    public List<TextData> _DataBySceneName = [];
    public float _DelayBwLoadTextsInSecs;
}
