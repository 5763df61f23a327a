namespace Zidaz;

/// <summary>
/// Pointer event system: turns touches and mouse input into events for the topmost user interface element, or else for
/// the nearest scene object with a collider. Also does hit tests.
/// </summary>
public static class Pointers
{
    private const int DefaultThreshold = 15;

    private static readonly List<PointerTracker> Tracks = [];
    private static readonly List<PointerHit> Found = [];
    private static readonly PointerEvent WheelEvent = new();

    /// <summary>Pointers that were pressed on a developer tool's button. The game doesn't receive any events from them.</summary>
    private static readonly HashSet<int> Caught = [];

    static Pointers() =>
        Stage.Resetting += () =>
        {
            Tracks.Clear();
            Caught.Clear();
        };

    internal static int DragThreshold =>
        Stage.FindFirst<PointerSystem>() is { } system ? system.DragThreshold : DefaultThreshold;

    /// <summary>Hit test: finds everything at a screen point. Canvas elements come first, then colliders, each from front to back.</summary>
    public static void HitAll(Vector2 screenPoint, List<PointerHit> hits)
    {
        hits.Clear();
        CanvasHitTest.Collect(screenPoint, hits, out _);
        ColliderHitTest.Collect(screenPoint, hits);
    }

    /// <summary>True if this pointer (by default the primary one) is over a canvas. Still valid in the tick of the release.</summary>
    public static bool IsOverCanvas(int? pointer = null) =>
        (pointer ?? Inputs.PointerNumber) is var number
        && (Caught.Contains(number) || Find(number) is { IsOverCanvas: true });

    /// <summary>
    /// True for an eager tap on something that has gone, such as a button that has closed its screen. It isn't meant for what is there now.
    /// </summary>
    public static bool IsEager(int pointer) => Find(pointer) is { IsEager: true };

    /// <summary>
    /// Lets the fingers rest that have pressed something which gets another meaning now. They don't click when they are lifted, but they can
    /// still drag.
    /// </summary>
    public static void LetRest(Predicate<SceneObject> changes) => Tracks.ForEach(track => track.LetRest(changes));

    internal static void Run()
    {
        if (Inputs.Wheel != default)
            TurnWheel();
        Tracks.RemoveAll(track => track.IsFinished);
        Caught.RemoveWhere(number => !Inputs.Touches.Any(touch => touch.Number == number));
        for (var i = 0; i < Inputs.Touches.Count; i++)
        {
            var touch = Inputs.Touches[i];
            var track = Find(touch.Number);
            if (touch.Phase == TouchPhase.Began)
            {
                if (DeveloperView.Catches(touch.Position))
                {
                    Caught.Add(touch.Number);
                    continue;
                }
                Tracks.Add(track = new PointerTracker(touch.Number));
            }
            track?.Update(touch);
        }
    }

    /// <summary>Returns the first object that a pointer hits at a screen point.</summary>
    internal static PointerHit FindTop(Vector2 screenPoint, out Camera? camera, out bool isCanvas)
    {
        Found.Clear();
        CanvasHitTest.Collect(screenPoint, Found, out camera, onlyFirst: true);
        isCanvas = Found.Count > 0;
        if (isCanvas)
            return Found[0];
        ColliderHitTest.Collect(screenPoint, Found);
        foreach (var hit in Found)
        {
            // Large triggers surround many objects, so they only block the pointer if they handle its events.
            if (hit.Object.Get<Collider>() is { IsTrigger: true } && !PointerDispatcher.IsHandled(hit.Object))
                continue;
            camera = ColliderHitTest.CameraOf(hit);
            return hit;
        }
        return default;
    }

    private static PointerTracker? Find(int number)
    {
        foreach (var track in Tracks)
            if (track.Number == number)
                return track;
        return null;
    }

    private static void TurnWheel()
    {
        var hit = FindTop(Inputs.WheelPosition, out var camera, out _);
        WheelEvent.Position = Inputs.WheelPosition;
        WheelEvent.Wheel = Inputs.Wheel;
        WheelEvent.Below = hit.Object;
        WheelEvent.Camera = camera;
        WheelEvent.WorldPosition = hit.Point;
        PointerDispatcher.Dispatch(PointerDispatcher.Find<IScroll>(hit.Object), WheelEvent, PointerDispatcher.Scroll);
    }
}
