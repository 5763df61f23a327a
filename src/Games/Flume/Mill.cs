namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Sails of the windmill. Each boat that comes to its sign makes them turn faster for a moment.</summary>
public class Mill : Component
{
    /// <summary>Usual speed of the sails, in degrees per second.</summary>
    private const float Breeze = 25;

    /// <summary>Speed during a gust, which takes two seconds to die down.</summary>
    private const float Gust = 300;
    private const float Calming = (Gust - Breeze) / 2;

    private float mWind = Breeze;

    public void Blow() => mWind = Gust;

    protected override void Update()
    {
        mWind = Math.Max(Breeze, mWind - Calming * Clock.Delta);
        Transform.Rotate(new Vector3(0, 0, mWind * Clock.Delta));
    }
}
