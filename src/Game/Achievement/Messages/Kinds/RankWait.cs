namespace DEZidaz;

/// <summary>Waits until the ranks are known, but not for ever if the server doesn't answer.</summary>
internal sealed class RankWait
{
    private const float Patience = 8;

    private readonly double mLatest = Clock.Game + Patience;

    public bool pIsLate => Clock.Game > mLatest;

    public bool pIsOver => UserRankData.pIsReady || pIsLate;
}
