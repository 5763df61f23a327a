namespace Zidaz.Services;

/// <summary>
/// Clock of the home server. If the computer's clock isn't set, mostly because of an empty battery, it restarts at the same date each time.
/// Each start then counts as noon on the day after the last one played; otherwise there would be no more daily presents, and pets wouldn't
/// grow.
/// </summary>
/// <param name="lastDay">The last day that somebody played on; null if there is none.</param>
internal sealed class HomeClock(TimeProvider computer, DateTime? lastDay) : TimeProvider
{
    private const int Noon = 12;

    /// <summary>An earlier date means that the computer's clock isn't set.</summary>
    private static readonly DateTime EarliestValidDate = new(2025, 1, 1);

    private readonly TimeSpan mOffset =
        (lastDay >= EarliestValidDate ? lastDay.Value.AddDays(1) : EarliestValidDate).AddHours(Noon)
        - computer.GetUtcNow().UtcDateTime;

    public override DateTimeOffset GetUtcNow()
    {
        var now = computer.GetUtcNow();
        return now.UtcDateTime < EarliestValidDate ? now + mOffset : now;
    }
}
