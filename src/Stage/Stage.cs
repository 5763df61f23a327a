namespace Zidaz;

/// <summary>The stage: its scenes, its searches and the tick that moves everything. Read <see cref="Tick"/> first.</summary>
public static class Stage
{
    private static readonly List<Scene> Added = [];
    private static readonly List<SceneLoad> Loads = [];

    /// <summary>For the header of log files.</summary>
    public const string Version = "Zidaz Stage 1.0";

    /// <summary>No window: ticks run as fast as they can, and the real clock, sounds and movies follow them.</summary>
    public static bool Headless { get; set; } = true;

    /// <summary>The current scene: what code makes without a parent belongs to it.</summary>
    public static Scene Scene { get; private set; } = new("");

    /// <summary>What outlives scene changes.</summary>
    public static Scene Kept { get; private set; } = new("Kept");

    /// <summary>The old scene's name and the new one's: the old objects are gone, the new ones don't exist yet.</summary>
    public static event Action<string, string>? SceneLeft;

    /// <summary>The scene's name, and whether it was added to the current one.</summary>
    public static event Action<string, bool>? SceneLoaded;

    /// <summary>Static state outlives scenes: every class that has some clears it here, between two games in one process.</summary>
    public static event Action? Resetting;

    /// <summary>True once the game is to end; whoever runs the ticks stops then.</summary>
    public static bool IsClosing { get; private set; }

    /// <summary>Counts changes of the tree and its rectangles, so that layout and drawing know when there is nothing to do.</summary>
    internal static int TreeVersion { get; private set; }

    /// <summary>One sixtieth of a second of the game.</summary>
    public static void Tick()
    {
        Phases.Begin();
        Run(ChangeScenes);
        Clock.BeginTick();
        Phases.End("scene change");

        Run(Log.Deliver);
        Run(Inputs.BeginTick);
        Run(SoundMixer.Advance);
        Run(FilmPlayer.AdvanceAll);
        Run(WebRequests.Advance);
        Run(ArchiveLoad.AdvanceAll);
        Run(AssetLoad.AdvanceAll);
        Phases.End("devices");

        Run(Lifecycle.RunStarts);
        Run(PhysicsStep.Run);
        Phases.End("physics");

        Run(Lifecycle.RunStarts);
        Run(Pointers.Run);
        Phases.End("pointers");

        Run(Lifecycle.RunStarts);
        Run(Animators.TakeUp);
        Run(Ticker.RunUpdates);
        Phases.End("updates");

        Run(Routines.Run);
        Run(DelayedCalls.Run);
        Phases.End("routines");

        Run(Animators.Sample);
        Run(TimelinePlayer.SampleAll);
        Phases.End("animation");

        Run(Ticker.RunLateUpdates);
        Phases.End("late updates");

        Run(Lifecycle.RunStarts);
        Run(CanvasLayout.Run);
        Run(Routines.RunEndOfFrame);
        Run(Visibility.Check);
        Run(Lifecycle.RunStarts);
        Phases.End("layout");
        Run(Picture.Draw);
        Phases.End("picture");

        Run(Destruction.RunHooks);
        Run(StoredSettings.EndTick);
        Phases.End("end");
    }

    /// <summary>
    /// Loads a scene by its exact name, in place of the current one or added to it. The old scene runs on until the new one
    /// is read; a missing or broken scene leaves it standing.
    /// </summary>
    public static SceneLoad LoadScene(string name, bool add = false)
    {
        var load = new SceneLoad(name, add, Library.PrepareScene(name));
        Loads.Add(load);
        return load;
    }

    /// <summary>Frees what nobody uses any more: memory of pictures and sounds, and garbage.</summary>
    public static Operation FreeUnused(bool collectsGarbage = true) => new MemorySweep(collectsGarbage);

    /// <summary>The first active object of a name, or at a path whose first name is any active object's (a root's if it begins with "/").</summary>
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

    public static List<SceneObject> FindAllByTag(string tag)
    {
        var found = new List<SceneObject>();
        foreach (var o in Everything())
            if (o.IsActive && o.Tag == tag)
                found.Add(o);
        return found;
    }

    /// <summary>The first component of a kind on an active object: kept ones first, then in the order of the tree. Disabled ones count.</summary>
    public static T? FindFirst<T>()
        where T : Component => (T?)SceneIndex.First(typeof(T));

    /// <summary>All components of a kind on active objects, on request on inactive ones, too.</summary>
    public static List<T> FindAll<T>(bool inactive = false)
        where T : Component => SceneIndex.All<T>(inactive);

    public static int Count<T>()
        where T : Component => SceneIndex.Count(typeof(T));

    /// <summary>All objects of all loaded scenes, inactive ones included, in the order of the tree.</summary>
    public static IEnumerable<SceneObject> Everything()
    {
        foreach (var scene in Scenes())
        foreach (var root in scene.Roots.Read())
        foreach (var o in Walk(root))
            yield return o;
    }

    /// <summary>Asks the game to end.</summary>
    public static void Quit()
    {
        if (IsClosing)
            return;
        IsClosing = true;
        Notify(component => component.CallQuit());
    }

    /// <summary>Tells a change of the window's focus.</summary>
    public static void TellFocus(bool focused) => Notify(component => component.CallFocus(focused));

    /// <summary>Tells that the game is about to rest, or goes on.</summary>
    public static void TellPause(bool paused) => Notify(component => component.CallPause(paused));

    /// <summary>Ends all scenes and clears all static state: the next tick begins a new game.</summary>
    public static void Reset()
    {
        foreach (var scene in Scenes().ToArray())
            Clear(scene);
        Destruction.RunHooks();
        Added.Clear();
        Loads.Clear();
        Scene = new Scene("");
        Kept = new Scene("Kept");
        IsClosing = false;
        Resetting?.Invoke();
        Routines.Reset();
        DelayedCalls.Reset();
        Ticker.Reset();
        Lifecycle.Reset();
        SceneIndex.Reset();
        Clock.Reset();
        Chance.Reset();
    }

    internal static void TreeChanged() => TreeVersion++;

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

    /// <summary>Whatever goes wrong in a step, the game goes on with the next one.</summary>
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

    // Between two ticks: loads move on, and what is ready takes the stage.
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
            Tell(SceneLeft, left, load.Name);
            Clock.BeginScene();
        }
        var roots = load.TakeRoots();
        foreach (var root in roots)
            scene.Add(root);
        Lifecycle.BringToLife(roots);
        Notify(component => component.CallSceneLoaded(load.Name, load.IsAdded));
        Tell(SceneLoaded, load.Name, load.IsAdded);
        load.Finish();
    }

    // Hooks of dying objects may add new ones, which go, too.
    private static void Clear(Scene scene)
    {
        for (var pass = 0; pass < 10 && scene.Roots.Count > 0; pass++)
            foreach (var root in scene.Roots.Read())
                StageObject.DestroyNow(root);
    }

    private static void Notify(Action<Component> notice)
    {
        foreach (var o in Everything().ToArray())
        {
            if (!o.IsActive)
                continue;
            foreach (var component in o.Components)
            {
                if (!component.Created || component.IsDestroyed)
                    continue;
                try
                {
                    notice(component);
                }
                catch (Exception e)
                {
                    Log.Exception(e, component);
                }
            }
        }
    }

    private static void Tell<T1, T2>(Action<T1, T2>? listeners, T1 a, T2 b)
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
