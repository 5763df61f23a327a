namespace DEZidaz.Avatar;

/// <summary>What the child and the world do to a flight in one tick.</summary>
public readonly record struct FlightControls()
{
    /// <summary>The stick, from -1 to 1.</summary>
    public float Sideways { get; init; }

    /// <summary>The stick, from -1 to 1; forwards is up.</summary>
    public float Ahead { get; init; }

    /// <summary>The share of the steepest attitude that a full stick holds; null for a stick that turns on and on.</summary>
    public float? Aim { get; init; }
    public bool Brakes { get; init; }

    /// <summary>There are wings that can beat: those of a pet.</summary>
    public bool HasPower { get; init; }
    public bool Flaps { get; init; }

    /// <summary>How fast the pet is, compared with others.</summary>
    public float Swiftness { get; init; } = 1;

    /// <summary>Helps whoever lies behind in a race.</summary>
    public float CatchUp { get; init; }

    /// <summary>What a boost adds to the highest speed.</summary>
    public float BoostSpeed { get; init; }
    public float BoostPush { get; init; }

    /// <summary>Speed that water takes each second.</summary>
    public float WaterDrag { get; init; }
}
