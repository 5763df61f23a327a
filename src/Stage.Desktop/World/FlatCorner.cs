namespace Zidaz.Desktop;

using System.Runtime.InteropServices;

[StructLayout(LayoutKind.Sequential)]
internal readonly record struct FlatCorner(Vector3 Position, Vector2 Coordinate, Color32 Color);
