namespace DEZidaz.Cutscene;

/// <summary>Plays films. There is no film to play yet, so each ends at once.</summary>
public class CutsceneManager : Component
{
    public UI? _CutsceneManagerUI;

    public void Play(string address, Action? completed)
    {
        ZVDebug.Log("Film " + address);
        completed?.Invoke();
    }
}
