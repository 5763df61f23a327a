namespace Zidaz.Services;

using SkiaSharp;

/// <summary>One of the things on a card that are counted: the number said with it, and its place.</summary>
internal readonly record struct Spot(int Number, SKRect Place);
