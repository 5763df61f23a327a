namespace DEZidaz;

/// <summary>Until the ranks are known; without an answer from the server, for a while.</summary>
internal sealed class RankWait
{
    private const float Patience = 8;

    private readonly double mLatest = Clock.Game + Patience;

    public bool pIsLate => Clock.Game > mLatest;

    public bool pIsOver => UserRankData.pIsReady || pIsLate;
}
