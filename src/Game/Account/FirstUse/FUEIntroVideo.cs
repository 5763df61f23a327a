namespace DEZidaz;

using Cutscene;

/// <summary>First-use step that plays a film.</summary>
public class FUEIntroVideo : ZVBehaviour
{
    public string _IntroVideoUrl = "";
    public CutsceneManager? _CutsceneManager;

    /// <summary>Key in the child's record, set when the film starts: it never plays twice, not even after a crash.</summary>
    public string _SeenKey = "";

    protected override void Start()
    {
        if (_CutsceneManager == null || _SeenKey.Length > 0 && !UserState.AddTutorial(_SeenKey))
        {
            End();
            return;
        }
        // Hides the login pages, which would cover the film.
        var pages = UILoginRegisterCommon.pInstance;
        if (pages != null)
            pages.ShowUI(null, false, false);
        // The film has a voice of its own.
        SoundChannel.StopPool(Speech.Pool);
        _CutsceneManager.SetExclusive(true);
        _CutsceneManager.Play(_IntroVideoUrl, End);
    }

    private void End()
    {
        if (_CutsceneManager != null)
            _CutsceneManager.SetExclusive(false);
        Destroy(Owner);
        FUEManager.OnStepComplete();
    }
}
