namespace Zidaz.Program;

using System.Diagnostics;
using System.Runtime.InteropServices;
using Zidaz.Desktop;

/// <summary>Entry point: reads the command line, starts the home server and opens the window.</summary>
internal static class Program
{
    private const string Help = """
        Zidaz [options]           the source code starts with: dotnet run --project src/Zidaz -c Release -- [options]

          --data FOLDER             keeps everything the game writes in this folder; without it, --scene, --shot, --film and
                                    --measure use a temporary one
          --scene NAME              opens a scene directly, with a guest child
          --grade GRADE             plays another school year: Preschool, Kindergarten, First or Second
          --seed NUMBER             makes the questions, and everything left to chance but a new child's look, the same every time
          --shot FILE               saves a picture and exits
          --after SECONDS           when to save it
          --film FILE               makes a film (--length SECONDS, --rate FPS, --track SOUND.ogg) and exits
          --tap X,Y@SECONDS         taps the 1280x720 screen, measured from the top left; can be repeated
          --drag X,Y-X,Y@SECONDS    drags from one point to another; can be repeated
          --measure SECONDS         shows how long each part of a tick takes, and exits
          --device FACT=VALUE       makes the game think it's on a different device, such as Language=de-DE or TotalMemory=900000000
          --size WIDTHxHEIGHT  --full-screen  --offscreen  --version
        """;

    private static readonly TimeSpan TimeForSaves = TimeSpan.FromSeconds(3);

    static Program()
    {
        ReadAhead.Run();
        // Data of a child that is kept by projects which the game project doesn't reference.
        DEZidaz.Belonging.All.AddRange([DEZidaz.Pet.RaisedPetManager.Belonging, DEZidaz.Pet.PetData.Belonging]);
    }

    private static int Main(string[] arguments)
    {
        if (arguments.Contains("--help"))
        {
            Console.WriteLine(Help);
            return 0;
        }
        if (arguments.Contains("--version"))
        {
            Console.WriteLine(Stage.Version);
            return 0;
        }
        var options = new WindowOptions();
        StartOptions start;
        try
        {
            start = StartOptions.Read(options.Read(arguments));
        }
        catch (FormatException e)
        {
            Console.Error.WriteLine($"{e.Message}\n{Help}");
            return 2;
        }
        // Without a window the game would run unseen until somebody kills it.
        if (!DesktopWindow.HasDisplay && !options.IsOffscreen && options.Measure == 0)
        {
            Console.Error.WriteLine("Zidaz can't find a display. To play without a window, add --offscreen.");
            return 1;
        }
        Chance.FirstSeed = start.Seed;
        Chance.Reset();
        var isTrial = start.Scene != null || options.Shot != null || options.Film != null || options.Measure > 0;
        return Play(options, start, start.Data ?? (isTrial ? null : FindUsualFolder()));
    }

    // Returns the default data folder without creating it: that happens later, where missing permissions and a full disk are explained to
    // the user.
    private static string FindUsualFolder() =>
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Zidaz"
        );

    private static int Play(WindowOptions options, StartOptions start, string? data)
    {
        if (OpenHome(options, start, data) is not { } home)
            return 1;
        options.Begin = () =>
        {
            var watch = new SceneObject(nameof(HomeWatch));
            watch.Keep();
            watch.Add<HomeWatch>().Home = home;
            watch.Add<LastResort>();
            Begin(start.Scene);
        };
        // A game that hangs doesn't react to SIGTERM, so the watchdog ends it.
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, _ => LastResort.Prepare());
        try
        {
            if (start.Scene is { } scene && !Library.SceneNames.Contains(scene))
            {
                Console.Error.WriteLine(
                    $"There is no scene named {scene}. There are: {string.Join(", ", Library.SceneNames.Order())}."
                );
                return 2;
            }
            DesktopWindow.Run(options);
        }
        catch (GraphicsException e)
        {
            if (options.IsOffscreen)
            {
                Console.Error.WriteLine(e.Message);
                return 1;
            }
            Log.Exception(e);
            SystemMessageBox.ShowError(
                "Zidaz",
                $"Zidaz can't draw on this computer's screen. It needs OpenGL 3.3: a newer graphics driver may help.\n({e.Message})"
            );
            return 1;
        }
        // Native libraries are loaded on first use, and a missing or incompatible one can throw any exception.
        catch (Exception e) when (!options.IsOffscreen)
        {
            Log.Exception(e.GetBaseException());
            SystemMessageBox.ShowError("Zidaz", StartTrouble.Explain(e, home.Folder));
            return 1;
        }
        finally
        {
            home.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(5));
            // Entries of the server that no tick has delivered.
            Log.Deliver();
        }
        return home.Server.IsFaulted ? 1 : 0;
    }

    // Opens the data folder and lets the user try again after an error. Returns null if they give up.
    private static GameHome? OpenHome(WindowOptions options, StartOptions start, string? data)
    {
        var watch = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                return GameHome.Open(data, ContentFolder.Path, prepare: () => Prepare(options, start));
            }
            // The game may have been closed a moment ago and still be saving, so wait for it.
            catch (FolderInUseException) when (watch.Elapsed < TimeForSaves)
            {
                Thread.Sleep(100);
            }
            // Damaged content can throw any exception.
            catch (Exception e)
            {
                if (!StartTrouble.AskAgain(StartTrouble.Explain(e, data ?? Path.GetTempPath())))
                    return null;
            }
        }
    }

    /// <summary>Begins the log, so that it tells of everything that fails before the first scene, and loads the product settings.</summary>
    internal static void Prepare(WindowOptions options, StartOptions start)
    {
        // A scene that is opened directly logs to the terminal.
        if (start.Scene == null && Stage.FindFirst<DEZidaz.LogConsole>() == null)
        {
            if (!options.IsOffscreen)
                Device.Facts = HardwareInfo.Measure(Device.Facts, "", Device.Facts.Language);
            new SceneObject("PfLogConsole").Add<DEZidaz.LogConsole>();
        }
        if (ContentFolder.Path.Length == 0)
            throw new InvalidDataException(
                $"There is no {Path.Combine(AppContext.BaseDirectory, "content", ContentFolder.ProgramArchive)}"
            );
        // Now, before two threads request them at once.
        (DEZidaz.ProductSettings.pInstance as DEZidaz.ProductSettingsZVQ)?.Become(
            start.Grade ?? DEZidaz.Grade.Preschool
        );
        DEZidaz.ProductSettingsZVQ.pIsFixed = start.Grade != null;
    }

    /// <summary>Loads the first scene, or a given one with a guest child.</summary>
    internal static void Begin(string? scene)
    {
        if (scene == null)
            Stage.LoadScene("Startup");
        else
            new SceneObject(nameof(DEZidaz.DirectStart)).Add<DEZidaz.DirectStart>().Level = scene;
    }
}
