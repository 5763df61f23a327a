namespace Zidaz.Tests;

using Zidaz.Program;

/// <summary>The whole game without a window, with its real home server, played by a script as a child plays it.</summary>
internal sealed class HeadlessGame : IDisposable
{
    private const int Finger = 1;
    private const float Longest = 30;

    private readonly GameHome mHome;

    private HeadlessGame(GameHome home) => mHome = home;

    /// <summary>Starts the program from the beginning, or opens a level with a guest child. A folder of an earlier game goes on with it.</summary>
    public static HeadlessGame Start(string? level = null, string? folder = null, bool overHttp = false)
    {
        Stage.Reset();
        _ = DEZidaz.ProductSettings.pInstance;
        var game = new HeadlessGame(GameHome.Open(folder, ContentFolder.Path, overHttp) ?? throw new InvalidOperationException("The folder is in use."));
        Program.Begin(level);
        if (level != null) game.RunUntil(() => Stage.Scene.Name == level && !DEZidaz.ResourceManager.pLevelLoading, $"the level {level}");
        return game;
    }

    public void StopServer() => mHome.StopServer().Wait();

    public void RestartServer() => mHome.RestartServer().Wait();

    public void Run(float seconds)
    {
        for (var left = (int)(seconds * Clock.Rate); left > 0; left--) Stage.Tick();
    }

    /// <summary>Plays on until something is so; fails after half a minute of the game.</summary>
    public void RunUntil(Func<bool> isSo, string what)
    {
        for (var left = (int)(Longest * Clock.Rate); left > 0; left--)
        {
            if (isSo()) return;
            Stage.Tick();
        }
        Shots.Save("failed");
        Assert.Fail($"{what} never came; {Stage.Scene.Name} is in artifacts/shots/failed.png");
    }

    /// <summary>Waits for an object in sight and taps its middle, no sooner than a quick hand.</summary>
    public void Tap(string path)
    {
        RunUntil(() => Stage.Find(path) != null, path);
        Run(.1f);
        Tap(Middle(Stage.Find(path)!));
    }

    public void Tap(Vector2 point)
    {
        Inputs.ReportTouch(Finger, TouchPhase.Began, point);
        Run(.1f);
        Inputs.ReportTouch(Finger, TouchPhase.Ended, point);
        Run(.1f);
    }

    public void Drag(Vector2 from, Vector2 to, float seconds = .4f)
    {
        Inputs.ReportTouch(Finger, TouchPhase.Began, from);
        var steps = Math.Max((int)(seconds * Clock.Rate), 2);
        for (var i = 1; i <= steps; i++)
        {
            Stage.Tick();
            Inputs.ReportTouch(Finger, TouchPhase.Moved, Vector2.Lerp(from, to, i / (float)steps));
        }
        Stage.Tick();
        Inputs.ReportTouch(Finger, TouchPhase.Ended, to);
        Run(.1f);
    }

    public void Type(string text)
    {
        foreach (var letter in text)
        {
            Inputs.ReportText(letter.ToString());
            Stage.Tick();
        }
    }

    public void Dispose()
    {
        Stage.Quit();
        Run(.1f);
        StoredSettings.Save();
        mHome.DisposeAsync().AsTask().Wait();
        Stage.Reset();
    }

    /// <summary>On the screen, for a rectangle of a canvas as well as for a thing of the scene.</summary>
    private static Vector2 Middle(SceneObject target)
    {
        if (target.Rect is not { } rect)
        {
            var seen = Camera.Main!.WorldToScreen(target.Get<Collider>()?.WorldBox.Center ?? target.Transform.Position);
            return new Vector2(seen.X, seen.Y);
        }
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var middle = (corners[0] + corners[2]) / 2;
        var canvas = target.GetAbove<Canvas>();
        if (canvas is { Mode: CanvasMode.Overlay } || canvas?.Camera == null) return new Vector2(middle.X, middle.Y);
        var point = canvas.Camera.WorldToScreen(middle);
        return new Vector2(point.X, point.Y);
    }
}
