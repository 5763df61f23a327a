namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>Data of a story page: its picture, its text and the narration.</summary>
public class SrPageData
{
    public Texture? _texture;
    public string _text = "";

    /// <summary>Animated scene shown in place of the picture; null on most pages.</summary>
    public SceneObject? _AnimatedPageObject;

    /// <summary>Parent of the animated scene while its page isn't visible.</summary>
    public SceneObject? _Parent;

    /// <summary>Clips of the narration, played one after another.</summary>
    public SoundClip[] _VOs = [];

    /// <summary>Seconds for which each word is highlighted.</summary>
    public float[] _HighlightTime = [];

    /// <summary>Puts the animated scene in front of the camera that renders it. Returns false if the page has none.</summary>
    public bool ActivatePageObject(SceneObject parent)
    {
        if (_AnimatedPageObject == null)
            return false;
        _AnimatedPageObject.Active = true;
        Put(parent);
        return true;
    }

    /// <summary>Plays the animated scene, if there is one, from the beginning.</summary>
    public void RestartAnimatedPage()
    {
        if (_AnimatedPageObject == null)
            return;
        foreach (var player in _AnimatedPageObject.GetAllBelow<ClipPlayer>())
        {
            player.Play();
            player.Rewind();
        }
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
