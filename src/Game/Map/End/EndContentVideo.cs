namespace DEZidaz.EndOfContent;

using DEZidaz.Cutscene;

/// <summary>Player for the film at the end of a grade.</summary>
public class EndContentVideo : Component
{
    public CutsceneManager _CutsceneManager;

    public void StartVideo(string url)
    {
        _CutsceneManager.SetExclusive(true);
        _CutsceneManager.Play(url, () =>
        {
            EndContentManager.OnStepComplete();
            Destroy(Owner);
        });
    }
}
