namespace DEZidaz;

using System.Collections;

/// <summary>Detects a child who keeps tapping in vain and needs help as much as one who waits.</summary>
public static class BusyHands
{
    private const int UselessTouches = 3;

    /// <summary>Time in which a touch shows its effect, in seconds.</summary>
    private const float EffectTime = .5f;

    /// <summary>
    /// Coroutine that watches all touches. It reports every third one in a row that has no effect, and each one that has.
    /// </summary>
    /// <param name="state">Returns the state that a touch should change, or null while there is none.</param>
    public static IEnumerator Await(Func<object?> state, Action onLost, Action onFound)
    {
        for (var useless = 0; ; )
        {
            var before = UIGenericDB.pDimsScreen ? null : state();
            yield return Wait.While(() => !Inputs.IsMouseReleased(0));
            yield return Wait.Seconds(EffectTime);
            useless = before is not null && before.Equals(state()) ? useless + 1 : 0;
            if (useless == 0)
                onFound();
            else if (useless % UselessTouches == 0)
                onLost();
        }
    }
}
