namespace DEZidaz;

/// <summary>Voice-over of a list item, loaded by its address.</summary>
public class AudioData : AssetData
{
    public SoundClip? _Clip;

    public override void Init(string? inURL)
    {
        _Clip = null;
        base.Init(inURL);
    }

    public override void LoadContent(object? inObject) => _Clip = Take<SoundClip>(inObject);
}
