namespace DEZidaz;

/// <summary>Voice-over of a list item, loaded from an archive.</summary>
public class ItemAudioResData : ItemResNameData
{
    public SoundClip? _Clip;

    public override void Init(string? inPath)
    {
        _Clip = null;
        base.Init(inPath);
    }

    public override Asset? LoadRes(Archive inBundle) => _Clip = BundleLoader.LoadAudioClip(inBundle, _ResName);
}
