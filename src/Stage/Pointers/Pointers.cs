namespace Zidaz;

/// <summary>Turns touches into pointer events: to the UI under the pointer, else to the scene object with a collider.</summary>
public static class Pointers
{
    public static void HitAll(Vector2 screenPoint, List<PointerHit> hits) => throw new NotImplementedException();

    /// <summary>Whether a pointer is over a canvas; keeps its answer through the tick of the lift.</summary>
    public static bool IsOverCanvas(int pointer = 0) => throw new NotImplementedException();

    internal static void Run() { }
}
