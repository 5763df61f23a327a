namespace DEZidaz;

/// <summary>Waits until the child's ranks are loaded, with a timeout in case the server doesn't answer.</summary>
internal sealed class RankWait
{
    private const float Timeout = 8;

    private readonly double mLatest = Clock.Game + Timeout;

    public bool pIsLate => Clock.Game > mLatest;

    public bool pIsOver => UserRankData.pIsReady || pIsLate;
}
