namespace DEZidaz.Avatar;

/// <summary>Inputs of a flight in one tick, from the child and from the world.</summary>
public readonly record struct FlightControls()
{
    /// <summary>Stick position to the side, from -1 to 1.</summary>
    public float Sideways { get; init; }

    /// <summary>Stick position forwards or backwards, from -1 to 1; forwards is up.</summary>
    public float Ahead { get; init; }

    /// <summary>
    /// Fraction of the steepest attitude that a fully deflected stick holds; null if the stick sets the rate of turning instead.
    /// </summary>
    public float? Aim { get; init; }
    public bool Brakes { get; init; }

    /// <summary>True if there are wings that can beat, which only a pet has.</summary>
    public bool HasPower { get; init; }
    public bool Flaps { get; init; }

    /// <summary>Speed of the pet relative to others.</summary>
    public float Swiftness { get; init; } = 1;

    /// <summary>Speed bonus for those who are behind in a race.</summary>
    public float CatchUp { get; init; }

    /// <summary>Fraction that a boost adds to the top speed.</summary>
    public float BoostSpeed { get; init; }
    public float BoostPush { get; init; }

    /// <summary>Speed lost per second while skimming over water.</summary>
    public float WaterDrag { get; init; }
}
