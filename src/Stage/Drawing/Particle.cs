namespace Zidaz;

/// <summary>One small picture in flight, as it is drawn: in the world, or in the space of the canvas that it belongs to.</summary>
/// <param name="Size">Its height.</param>
/// <param name="Angle">Turn against the clock, in degrees.</param>
internal record struct Particle(Vector3 Position, float Size, float Angle, Color Color);
