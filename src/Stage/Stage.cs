namespace Zidaz;

using System.Reflection;

/// <summary>
/// Entry point of the scene engine: holds the scene graph, finds objects and components in it, and runs the game loop.
/// Start reading at <see cref="Tick"/>.
/// </summary>
public static class Stage
{
    private static readonly List<Scene> Added = [];
    private static readonly List<SceneLoad> Loads = [];

    // Null until the first tick.
    private static Thread? mGameThread;

    /// <summary>Engine name and version for the header of log files, with the commit that it was built from.</summary>
    public static readonly string Version =
        "Zidaz Stage "
        + typeof(Stage).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;

    /// <summary>True when there is no window: ticks run as fast as possible, and the real-time clock, sounds and films advance with them.</summary>
    public static bool Headless { get; set; } = true;

    /// <summary>The current scene. Objects that code creates without a parent are added to it.</summary>
    public static Scene Scene { get; private set; } = new("");

    /// <summary>Holds the objects that survive scene changes.</summary>
    public static Scene Kept { get; private set; } = new("Kept");

    /// <summary>Raised with the names of the old and the new scene, after the old objects are destroyed and before the new ones exist.</summary>
    public static event Action<string, string>? SceneLeft;

    /// <summary>Raised with the name of the loaded scene, and true if it was added to the current one instead of replacing it.</summary>
    public static event Action<string, bool>? SceneLoaded;

    /// <summary>Raised by <see cref="Reset"/>. Static state survives scene changes, so each class that has some clears it here.</summary>
    public static event Action? Resetting;

    /// <summary>True once the game has been asked to quit. The game loop ends after the last saves.</summary>
    public static bool IsClosing { get; private set; }

    /// <summary>Version number of the scene graph. Rises when the hierarchy or a texture changes, so that unchanged frames are skipped.</summary>
    internal static int TreeVersion { get; private set; }

    /// <summary>Runs one step of the game loop: a fixed time step of 1/60 s. The calls below are the update order of the whole engine.</summary>
    public static void Tick()
    {
        mGameThread = Thread.CurrentThread;
        TickProfiler.Begin();
        Run(ChangeScenes);
        Clock.BeginTick();
        TickProfiler.End("scene change");

        Run(Log.Deliver);
        Run(Inputs.BeginTick);
        Run(SoundMixer.Advance);
        Run(FilmPlayer.AdvanceAll);
        Run(WebRequests.Advance);
        Run(ArchiveLoad.AdvanceAll);
        Run(AssetLoad.AdvanceAll);
        TickProfiler.End("devices");

        Run(Lifecycle.RunStarts);
        Run(PhysicsStep.Run);
        TickProfiler.End("physics");

        Run(Lifecycle.RunStarts);
        Run(Pointers.Run);
        TickProfiler.End("pointers");

        Run(Lifecycle.RunStarts);
        Run(AnimationSystem.EvaluateTransitions);
        Run(UpdateList.RunUpdates);
        TickProfiler.End("updates");

        Run(RoutineScheduler.Run);
        Run(DelayedCalls.Run);
        TickProfiler.End("routines");

        Run(AnimationSystem.Sample);
        Run(TimelinePlayer.SampleAll);
        TickProfiler.End("animation");

        Run(UpdateList.RunLateUpdates);
        TickProfiler.End("late updates");

        Run(Lifecycle.RunStarts);
        Run(CanvasLayout.Run);
        Run(RoutineScheduler.RunEndOfFrame);
        Run(VisibilityNotifier.Check);
        Run(Lifecycle.RunStarts);
        TickProfiler.End("layout");
        Run(FramePainter.Draw);
        TickProfiler.End("picture");

        Run(Destruction.RunHooks);
        Run(StoredSettings.EndTick);
        TickProfiler.End("end");
    }

    /// <summary>
    /// Loads a scene by its exact name, replacing the current one or adding to it. Asynchronous: the old scene keeps
    /// running until the new one has been read, and stays if loading fails.
    /// </summary>
    public static SceneLoad LoadScene(string name, bool add = false)
    {
        var load = new SceneLoad(name, add, Library.PrepareScene(name));
        Loads.Add(load);
        return load;
    }

    /// <summary>Releases unused assets (textures, sounds) and, on request, runs the garbage collector.</summary>
    public static Operation FreeUnused(bool collectsGarbage = true) => new MemoryCleanup(collectsGarbage);

    /// <summary>Returns the first active object with this name or path, or null. A path that starts with "/" begins at a root object.</summary>
    public static SceneObject? Find(string path)
    {
        if (path.IndexOf('/') < 0)
            return SceneIndex.Find(path);
        var rootsOnly = path[0] == '/';
        var names = path.TrimStart('/');
        var (head, rest) = names.IndexOf('/') is >= 0 and var slash
            ? (names[..slash], names[(slash + 1)..])
            : (names, "");
        foreach (var top in SceneIndex.FindAll(head))
        {
            if (rootsOnly && top.Parent is not null)
                continue;
            var found = rest.Length == 0 ? top : top.FindChild(rest);
            if (found is { IsActive: true })
                return found;
        }
        return null;
    }

    /// <summary>Returns all active objects with this tag, in tree order.</summary>
    public static List<SceneObject> FindAllByTag(string tag)
    {
        var found = new List<SceneObject>();
        foreach (var o in Everything())
            if (o.IsActive && o.Tag == tag)
                found.Add(o);
        return found;
    }

    /// <summary>Returns the first component of this type on an active object, in tree order, or null. Includes disabled ones.</summary>
    public static T? FindFirst<T>()
        where T : Component => (T?)SceneIndex.First(typeof(T));

    /// <summary>Returns all components of this type on active objects, and on inactive ones if asked to.</summary>
    public static List<T> FindAll<T>(bool inactive = false)
        where T : Component => SceneIndex.All<T>(inactive);

    public static int Count<T>()
        where T : Component => SceneIndex.Count(typeof(T));

    /// <summary>All objects of all loaded scenes in tree order (depth first), including inactive ones.</summary>
    public static IEnumerable<SceneObject> Everything()
    {
        foreach (var scene in Scenes())
        foreach (var root in scene.Roots.Read())
        foreach (var o in Walk(root))
            yield return o;
    }

    /// <summary>Asks the game to quit and calls the quit hook of all components, so that they can save.</summary>
    public static void Quit()
    {
        if (IsClosing)
            return;
        IsClosing = true;
        Notify(component => component.CallQuit());
    }

    /// <summary>Notifies all components that the window has gained or lost the focus.</summary>
    public static void NotifyFocus(bool focused) => Notify(component => component.CallFocus(focused));

    /// <summary>Notifies all components that the game is being paused or resumed.</summary>
    public static void NotifyPause(bool paused) => Notify(component => component.CallPause(paused));

    /// <summary>Destroys all scenes and clears all static state, so that the next tick starts a fresh game. Used between tests.</summary>
    public static void Reset()
    {
        mGameThread = null;
        foreach (var scene in Scenes().ToArray())
            Clear(scene);
        Destruction.RunHooks();
        Added.Clear();
        Loads.Clear();
        Scene = new Scene("");
        Kept = new Scene("Kept");
        IsClosing = false;
        Resetting?.Invoke();
        RoutineScheduler.Reset();
        DelayedCalls.Reset();
        UpdateList.Reset();
        Lifecycle.Reset();
        SceneIndex.Reset();
        Clock.Reset();
        Chance.Reset();
    }

    internal static void TreeChanged()
    {
        // The scene graph isn't thread-safe. Damage from another thread would only show later and elsewhere.
        if (mGameThread != null && mGameThread != Thread.CurrentThread)
            throw new InvalidOperationException("The scene can only be changed on the thread that calls Stage.Tick.");
        TreeVersion++;
    }

    /// <summary>Sort key of a scene for searches in tree order.</summary>
    internal static int OrderOf(Scene? scene) =>
        scene is null ? int.MaxValue
        : scene.IsKept ? -2
        : ReferenceEquals(scene, Scene) ? -1
        : Added.IndexOf(scene);

    internal static IEnumerable<Scene> Scenes()
    {
        yield return Kept;
        yield return Scene;
        foreach (var scene in Added.ToArray())
            yield return scene;
    }

    /// <summary>Runs one phase of a tick. An exception is logged, and the game goes on with the next phase.</summary>
    private static void Run(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    // Advances the pending scene loads and switches to those that are ready.
    private static void ChangeScenes()
    {
        for (var i = 0; i < Loads.Count; i++)
        {
            var load = Loads[i];
            if (!load.Advance())
                continue;
            Loads.RemoveAt(i--);
            if (load.Error == null)
                Enter(load);
        }
    }

    private static void Enter(SceneLoad load)
    {
        var scene = new Scene(load.Name);
        if (load.IsAdded)
        {
            Added.Add(scene);
        }
        else
        {
            Destruction.RunHooks();
            foreach (var old in Added.ToArray())
                Clear(old);
            Clear(Scene);
            Added.Clear();
            var left = Scene.Name;
            Scene = scene;
            Notify(component => component.CallSceneLeft(left, load.Name));
            Raise(SceneLeft, left, load.Name);
            Clock.BeginScene();
        }
        var roots = load.TakeRoots();
        foreach (var root in roots)
            scene.Add(root);
        Lifecycle.BringToLife(roots);
        Notify(component => component.CallSceneLoaded(load.Name, load.IsAdded));
        Raise(SceneLoaded, load.Name, load.IsAdded);
        load.Finish();
    }

    // Destruction hooks may create new objects, so this takes several passes.
    private static void Clear(Scene scene)
    {
        for (var pass = 0; pass < 10 && scene.Roots.Count > 0; pass++)
            foreach (var root in scene.Roots.Read())
                StageObject.DestroyNow(root);
    }

    private static void Notify(Action<Component> notice)
    {
        foreach (var o in Everything().ToArray())
            if (o.IsActive)
                o.CallHooks(notice, static (component, notice) => notice(component));
    }

    private static void Raise<T1, T2>(Action<T1, T2>? listeners, T1 a, T2 b)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action<T1, T2>)listener)(a, b);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }

    private static IEnumerable<SceneObject> Walk(SceneObject top)
    {
        yield return top;
        foreach (var child in top.Children)
        foreach (var o in Walk(child))
            yield return o;
    }
}
