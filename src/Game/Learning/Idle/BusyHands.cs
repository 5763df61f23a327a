namespace DEZidaz;

using System.Collections;

/// <summary>Notices hands that touch and touch without getting anywhere: they need help as much as those that wait.</summary>
public static class BusyHands
{
    private const int UselessTouches = 3;

    /// <summary>Seconds in which a touch shows its effect.</summary>
    private const float EffectTime = .5f;

    /// <param name="state">What a touch should change; null while it can't.</param>
    public static IEnumerator Await(Func<object?> state, Action onLost, Action onFound)
    {
        for (var useless = 0; ; )
        {
            var before = state();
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
