namespace DEZidaz;

/// <summary>Easing for an item that is picked up: it glides to the finger within a moment instead of jumping there.</summary>
/// <param name="way">Vector from the finger to the item.</param>
public readonly struct WayToFinger(Vector3 way)
{
    /// <summary>Duration in seconds.</summary>
    private const float Time = .12f;

    private readonly double mEnd = Clock.Game + Time;

    public bool pIsOver => Clock.Game >= mEnd;

    /// <summary>Remaining offset from the finger.</summary>
    public Vector3 pLeft
    {
        get
        {
            var left = Math.Max((float)(mEnd - Clock.Game) / Time, 0);
            return way * left * left;
        }
    }
}
