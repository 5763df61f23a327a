namespace Zidaz.Desktop;

using System.Runtime.InteropServices;

/// <summary>Vertex of the sprite batch, as stored in its vertex buffer.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct SpriteVertex(Vector3 Position, Vector2 Coordinate, Color32 Color);
