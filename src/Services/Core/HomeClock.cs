namespace Zidaz.Services;

/// <summary>
/// The family's time. If the computer's clock isn't set, mostly because its battery is empty, it begins anew with each start. Then a start
/// counts as noon of the day after the last one on which somebody played: or no present would ever come again, and no pet grow.
/// </summary>
/// <param name="lastDay">Null if nobody has played yet.</param>
internal sealed class HomeClock(TimeProvider computer, DateTime? lastDay) : TimeProvider
{
    private const int Noon = 12;

    /// <summary>Nobody can have played before.</summary>
    private static readonly DateTime FirstDay = new(2025, 1, 1);

    private readonly TimeSpan mLost =
        (lastDay >= FirstDay ? lastDay.Value.AddDays(1) : FirstDay).AddHours(Noon) - computer.GetUtcNow().UtcDateTime;

    public override DateTimeOffset GetUtcNow()
    {
        var now = computer.GetUtcNow();
        return now.UtcDateTime < FirstDay ? now + mLost : now;
    }
}
