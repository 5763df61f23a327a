namespace DEZidaz.Cutscene;

/// <summary>Plays films. There is no film to play yet, so each ends at once.</summary>
public class CutsceneManager : Component
{
    public UI? _CutsceneManagerUI;

    public bool pIsCutSceneActive { get; private set; }

    public void Play(string address, Action? completed)
    {
        ZVDebug.Log("Film " + address);
        completed?.Invoke();
    }

    /// <summary>Shows an object of the scene that holds the film.</summary>
    public void Play(SceneObject cutscene, Action? completed) => Play(cutscene.Name, completed);

    public void SetExclusive(bool isExclusive)
    {
        if (_CutsceneManagerUI == null) return;
        if (isExclusive) _CutsceneManagerUI.SetExclusive();
        else _CutsceneManagerUI.RemoveExclusive();
    }
}
