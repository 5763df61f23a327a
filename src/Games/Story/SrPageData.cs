namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>A page: its picture, its text and who reads it aloud.</summary>
public class SrPageData
{
    public Texture? _texture;
    public string _text = "";

    /// <summary>Moves in place of the picture; none on most pages.</summary>
    public SceneObject? _AnimatedPageObject;

    /// <summary>Where the moving object waits while its page isn't seen.</summary>
    public SceneObject? _Parent;

    /// <summary>Heard one after another.</summary>
    public SoundClip[] _VOs = [];

    /// <summary>Seconds for each word.</summary>
    public float[] _HighlightTime = [];

    /// <summary>Before a camera that films it; false for a page that stands still.</summary>
    public bool ActivatePageObject(SceneObject parent)
    {
        if (_AnimatedPageObject == null)
            return false;
        _AnimatedPageObject.Active = true;
        Put(parent);
        // From the beginning, for who comes back to it.
        foreach (var player in _AnimatedPageObject.GetAllBelow<ClipPlayer>())
        {
            player.Play();
            player.Rewind();
        }
        return true;
    }

    public void ResetAnimatedPage()
    {
        if (_AnimatedPageObject != null)
            Put(_Parent);
    }

    public bool IsAudioClipPresent => _VOs.Length > 0 && !Array.Exists(_VOs, clip => clip == null);

    private void Put(SceneObject? parent)
    {
        _AnimatedPageObject!.SetParent(parent, keepWorld: false);
        _AnimatedPageObject.Transform.LocalPosition = Vector3.Zero;
    }
}
