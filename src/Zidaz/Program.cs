namespace Zidaz.Program;

using Zidaz.Desktop;

/// <summary>Starts the home server and opens the window.</summary>
internal static class Program
{
    private const string Help = """
        dotnet run --project src/Zidaz -c Release -- [options]

          --data FOLDER             keeps everything there that the game writes
          --scene NAME              opens a scene directly, with a guest child
          --grade GRADE             plays another school year: Preschool, Kindergarten, First or Second
          --seed NUMBER             deals the same questions and draws the same lots each time
          --shot FILE               saves a picture and ends
          --after SECONDS           when to save it
          --film FILE               makes a film (--length SECONDS, --rate PICTURES, --track SOUND.ogg) and ends
          --tap X,Y@SECONDS         taps the 1280x720 screen, counted from the upper left as on a picture; as often as you like
          --drag X,Y-X,Y@SECONDS    drags from one point to another
          --measure SECONDS         tells how long each part of a tick takes, and ends
          --device FACT=VALUE       lets the game believe in another device, such as Language=de-DE or TotalMemory=900000000
          --size WIDTHxHEIGHT  --full-screen  --offscreen
        """;

    // What belongs to a child in the projects that the game doesn't see.
    static Program() =>
        DEZidaz.Belonging.All.AddRange([DEZidaz.Pet.RaisedPetManager.Belonging, DEZidaz.Pet.PetData.Belonging]);

    private static int Main(string[] arguments)
    {
        var options = new WindowOptions();
        string? data = null;
        string? scene = null;
        DEZidaz.Grade? grade = null;
        try
        {
            var others = options.Read(arguments);
            for (var i = 0; i < others.Count; i++)
            {
                if (others[i] == "--data" && i + 1 < others.Count)
                    data = others[++i];
                else if (others[i] == "--scene" && i + 1 < others.Count)
                    scene = others[++i];
                else if (others[i] == "--seed" && i + 1 < others.Count && int.TryParse(others[i + 1], out var seed))
                    (Chance.FirstSeed, i) = (seed, i + 1);
                else if (
                    others[i] == "--grade"
                    && i + 1 < others.Count
                    && Enum.TryParse<DEZidaz.Grade>(others[i + 1], true, out var wanted)
                )
                {
                    grade = wanted;
                    i = i + 1;
                }
                else
                    throw new FormatException(
                        others[i] == "--help" ? "" : $"{others[i]} is no option, or lacks a value."
                    );
            }
        }
        catch (FormatException e)
        {
            Console.Error.WriteLine(e.Message.Length == 0 ? Help : $"{e.Message}\n{Help}");
            return e.Message.Length == 0 ? 0 : 2;
        }
        Chance.Reset();
        var isTrial = scene != null || options.Shot != null || options.Film != null || options.Measure > 0;
        // It is made later, where a home without rights or room is explained.
        data ??= isTrial
            ? null
            : Path.Combine(
                Environment.GetFolderPath(
                    Environment.SpecialFolder.LocalApplicationData,
                    Environment.SpecialFolderOption.DoNotVerify
                ),
                "Zidaz"
            );
        return Play(options, data, scene, grade);
    }

    private static int Play(WindowOptions options, string? data, string? scene, DEZidaz.Grade? grade)
    {
        if (OpenHome(data, grade) is not { } home)
            return 1;
        options.Begin = () =>
        {
            var watch = new SceneObject(nameof(HomeWatch));
            watch.Keep();
            watch.Add<HomeWatch>().Home = home;
            Begin(scene);
        };
        try
        {
            DesktopWindow.Run(options);
        }
        catch (InvalidOperationException e)
        {
            if (options.IsOffscreen)
                Console.Error.WriteLine(e.Message);
            else
                SystemQuestion.Tell(
                    "Zidaz",
                    $"Zidaz can't show its pictures on this computer. A newer driver for the graphics card may help.\n({e.Message})"
                );
            return 1;
        }
        finally
        {
            home.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(5));
        }
        return 0;
    }

    // Null if a grown-up has given up.
    private static GameHome? OpenHome(string? data, DEZidaz.Grade? grade)
    {
        while (true)
        {
            try
            {
                // Its own settings are read before two threads want them.
                (DEZidaz.ProductSettings.pInstance as DEZidaz.ProductSettingsZVQ)?.Become(
                    grade ?? DEZidaz.Grade.Preschool
                );
                DEZidaz.ProductSettingsZVQ.pIsFixed = grade != null;
                return GameHome.Open(data, ContentFolder.Path);
            }
            // Damaged content fails in any way.
            catch (Exception e)
            {
                if (!StartTrouble.AskAgain(StartTrouble.Explain(e, data ?? Path.GetTempPath())))
                    return null;
            }
        }
    }

    internal static void Begin(string? scene)
    {
        if (scene == null)
            Stage.LoadScene("Startup");
        else
            new SceneObject(nameof(DEZidaz.DirectStart)).Add<DEZidaz.DirectStart>().Level = scene;
    }
}
