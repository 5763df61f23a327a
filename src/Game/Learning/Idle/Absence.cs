namespace DEZidaz;

using System.Collections;

/// <summary>Notices that nobody plays any more, so that no game waits for ever for a child that has gone.</summary>
public static class Absence
{
    /// <summary>Seconds without a touch.</summary>
    public const float Usual = 120;

    /// <param name="isShowing">Something goes on by itself, for which a child sits still: that time doesn't count.</param>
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
