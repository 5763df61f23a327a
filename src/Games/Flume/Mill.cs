namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>The sails of the mill: each boat that comes to its sign brings some wind.</summary>
public class Mill : Component
{
    /// <summary>Degrees a second; a gust takes two seconds to die down.</summary>
    private const float Breeze = 25;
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
