namespace ZVQMiniGames;

using System.Collections;

/// <summary>Makes objects blink, to draw the child's attention to them.</summary>
public class Blink : Singleton<Blink>
{
    /// <summary>Called when an object has finished blinking. There is one callback for all, so the last caller sets it.</summary>
    public Action? OnBlinkComplete;

    private readonly HashSet<SceneObject> mBlinking = [];

    /// <summary>Times are in seconds. A duration of -1 lasts until <see cref="Stop"/> is called.</summary>
    public void Play(SceneObject blinking, float duration, float frequency) =>
        StartRoutine(DoBlink(blinking, duration, frequency));

    /// <summary>Stops all blinking and makes the objects visible.</summary>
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
