namespace ZVQMiniGames;

using System.Collections;

/// <summary>Hides and shows things in turn, to draw the child's eye to them.</summary>
public class Blink : Singleton<Blink>
{
    /// <summary>The last one that asked hears of the end.</summary>
    public Action? OnBlinkComplete;

    private readonly HashSet<SceneObject> mBlinking = [];

    /// <summary>Seconds; a duration of -1 lasts until it is stopped.</summary>
    public void Play(SceneObject blinking, float duration, float frequency) =>
        StartRoutine(DoBlink(blinking, duration, frequency));

    /// <summary>Nothing stays hidden.</summary>
    public void Stop()
    {
        StopRoutines();
        foreach (var blinking in mBlinking)
            EnableObject(blinking, true);
        mBlinking.Clear();
    }

    public void EnableObject(SceneObject? blinking, bool enable)
    {
        if (blinking == null)
            return;
        if (blinking.Get<UIWidget>() is { } widget)
            widget.pVisible = enable;
        else
            blinking.Active = enable;
    }

    protected override void OnDisable() => Stop();

    private IEnumerator DoBlink(SceneObject blinking, float duration, float frequency)
    {
        var end = Clock.Game + duration;
        mBlinking.Add(blinking);
        while (duration == -1 || Clock.Game < end)
        {
            EnableObject(blinking, false);
            yield return Wait.Seconds(frequency);
            EnableObject(blinking, true);
            yield return Wait.Seconds(frequency);
        }
        mBlinking.Remove(blinking);
        OnBlinkComplete?.Invoke();
    }
}
