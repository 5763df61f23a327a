namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Content display that also holds the spoken name of what it shows.</summary>
public class MSContentDisplayer : ContentDisplayer
{
    public SoundClip? _ContentClip;

    public override void SetDisplayContent(Base content)
    {
        if (content.FindPart(AssetType.Sound) is { } sound)
            _ContentClip = sound.pVO;
        base.SetDisplayContent(content);
    }

    public void SetDisplayContent(Texture? texture, string text, SoundClip? clip)
    {
        SetDisplayContent(texture, text);
        _ContentClip = clip;
    }
}
