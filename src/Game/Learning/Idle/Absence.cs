namespace DEZidaz;

using System.Collections;

/// <summary>Detects that the child has walked away, so that no game waits for ever.</summary>
public static class Absence
{
    /// <summary>Default time without input, in seconds.</summary>
    public const float Usual = 120;

    /// <summary>Coroutine that calls back after a certain time without input.</summary>
    /// <param name="isShowing">True while something runs that the child only watches. That time doesn't count.</param>
    public static IEnumerator Await(float seconds, Func<bool> isShowing, Action onGone)
    {
        var alone = 0f;
        while (alone < seconds)
        {
            yield return null;
            if (Inputs.AnyBusy || ResourceManager.pLevelLoadingScreen)
                alone = 0;
            else if (!isShowing())
                alone += Clock.Delta;
        }
        onGone();
    }
}
