namespace DEZidaz;

using Cutscene;

/// <summary>The step that shows a film.</summary>
public class FUEIntroVideo : ZVBehaviour
{
    public string _IntroVideoUrl = "";
    public CutsceneManager? _CutsceneManager;

    /// <summary>Under this name the child's record remembers that the film has begun: it never comes again, not even after a crash.</summary>
    public string _SeenKey = "";

    protected override void Start()
    {
        if (_CutsceneManager == null || _SeenKey.Length > 0 && !UserState.AddTutorial(_SeenKey))
        {
            End();
            return;
        }
        // The child may come from the family's page or an account's form; the film would run behind it.
        var pages = UILoginRegisterCommon.pInstance;
        if (pages != null)
            pages.ShowUI(null, false, false);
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
