namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>A page: its picture, its text and who reads it aloud.</summary>
public class SrPageData
{
    public Texture? _texture;
    public string _text = "";

    /// <summary>Heard one after another.</summary>
    public SoundClip[] _VOs = [];

    /// <summary>Seconds for each word.</summary>
    public float[] _HighlightTime = [];

    public bool IsAudioClipPresent => _VOs.Length > 0 && !Array.Exists(_VOs, clip => clip == null);
}
