namespace DEZidaz;

using System.Globalization;

/// <summary>Range of floating-point numbers.</summary>
[SceneRecord]
public class MinMax
{
    public float Min;
    public float Max;

    public MinMax() { }

    public MinMax(float min, float max)
    {
        Min = min;
        Max = max;
    }

    public float GetRandomValue() => Chance.Range(Min * 1000, Max * 1000) / 1000;

    public float GetRandomFloat() => GetRandomValue();

    /// <summary>Returns a random number from the range, rounded to an integer; halves are rounded away from zero.</summary>
    public int GetRandomInt() => (int)MathF.Round(GetRandomValue(), MidpointRounding.AwayFromZero);

    public bool IsInRange(float value) => Min <= value && value <= Max;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"Min : {Min}, Max : {Max}");
}
