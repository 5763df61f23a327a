namespace Zidaz;

/// <summary>A single particle as it is drawn, in world space or in the space of its canvas.</summary>
/// <param name="Size">Height of the particle.</param>
/// <param name="Angle">Counterclockwise rotation in degrees.</param>
internal record struct Particle(Vector3 Position, float Size, float Angle, Color Color);
