namespace DEZidaz;

using System.Collections;

/// <summary>Lets a game rest while the child is away. The next touch wakes it where it was.</summary>
public static class Absence
{
    /// <summary>Time without input after which a game rests, in seconds.</summary>
    public const float Usual = 120;

    /// <summary>Coroutine that lets a game rest whenever the child has walked away.</summary>
    /// <param name="isShowing">True while something runs that the child only watches. That time doesn't count.</param>
    public static IEnumerator Watch(Func<bool> isShowing)
    {
        while (true)
        {
            yield return Begin(isShowing);
            yield return Rest();
        }
    }

    /// <summary>Coroutine that ends when there has been no input for some time.</summary>
    /// <param name="isShowing">See <see cref="Watch"/>.</param>
    public static IEnumerator Begin(Func<bool> isShowing)
    {
        for (var alone = 0f; alone < Usual; )
        {
            yield return null;
            if (Inputs.AnyBusy || ResourceManager.pLevelLoadingScreen)
                alone = 0;
            else if (!isShowing())
                alone += Clock.Delta;
        }
    }

    /// <summary>Coroutine that stops game time and all sounds until the next touch.</summary>
    public static IEnumerator Rest()
    {
        var sounds = Stage.FindAll<SoundChannel>().FindAll(channel => channel.pIsPlaying);
        var sleep = Device.SleepTimeout;
        try
        {
            sounds.ForEach(channel => channel.Pause());
            Device.SleepTimeout = Device.SleepAsSystem;
            Clock.Scale = 0;
            while (!Inputs.AnyBusy && !ResourceManager.pLevelLoading)
                yield return null;
        }
        finally
        {
            Clock.Scale = 1;
            Device.SleepTimeout = sleep;
            foreach (var channel in sounds)
                if (channel != null && channel.pLastEvent == SoundEventType.PAUSE)
                    channel.Play();
        }
    }
}
