namespace DEZidaz;

using Cutscene;

/// <summary>The step that shows a film.</summary>
public class FUEIntroVideo : ZVBehaviour
{
    public string _IntroVideoUrl = "";
    public CutsceneManager? _CutsceneManager;

    protected override void Start()
    {
        if (_CutsceneManager == null)
        {
            FUEManager.OnStepComplete();
            return;
        }
        if (_CutsceneManager._CutsceneManagerUI != null) _CutsceneManager._CutsceneManagerUI.SetExclusive();
        _CutsceneManager.Play(_IntroVideoUrl, () => FUEManager.OnStepComplete());
    }
}
