namespace DEZidaz;

/// <summary>What a finger takes comes to it within a moment, instead of leaping there.</summary>
/// <param name="way">From the finger to where the thing lies.</param>
public readonly struct WayToFinger(Vector3 way)
{
    /// <summary>Seconds.</summary>
    private const float Time = .12f;

    private readonly double mEnd = Clock.Game + Time;

    public bool pIsOver => Clock.Game >= mEnd;

    /// <summary>What is left of the way now.</summary>
    public Vector3 pLeft
    {
        get
        {
            var left = Math.Max((float)(mEnd - Clock.Game) / Time, 0);
            return way * left * left;
        }
    }
}
