namespace DEZidaz;

using System.Globalization;

/// <summary>
/// Writes the log to a file, with information about the device and the build at the top. The file of the previous run is kept beside it.
/// The program creates one before anything else can fail. The one in the first scene then removes itself.
/// </summary>
public class LogConsole : Component
{
    private const string Folder = "/data/";

    /// <summary>Size limit of the file, in characters. An error that recurs in every tick would fill the disk within days.</summary>
    private const long LargestFile = 16 << 20;

    public string _FileName = "DeviceLog";
    public bool _EnableLog = true;
    public bool _ShowLog;
    public bool _ShowWarning = true;
    public bool _ShowError = true;
    public bool _ShowStackTrace = true;

    private TextWriter? mWriter;
    private string mFullPath = "";
    private long mWritten;

    protected override void OnCreate()
    {
        if (!_EnableLog || Stage.FindFirst<LogConsole>() is { } other && other != this)
        {
            Destroy(Owner);
            return;
        }
        CreateLogFile();
        Owner.Keep();
        Log.Written += OnWritten;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandled;
    }

    protected override void Start() => ZVConsole.AddCommand(new LogCommand());

    protected override void OnDestroy()
    {
        Log.Written -= OnWritten;
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandled;
        Close();
    }

    public string CreateLogFile()
    {
        Close();
        mFullPath = $"{Folder}{_FileName}.txt";
        Try(() =>
        {
            if (Files.Exists(mFullPath))
                Files.Copy(mFullPath, $"{Folder}{_FileName}_Prev.txt");
        });
        Log.Info("Logging to file : " + Files.Locate(mFullPath));
        Try(() => mWriter = Files.OpenWriter(mFullPath));
        mWritten = 0;
        var device = Device.Facts;
        foreach (
            var line in new[]
            {
                "Engine : " + Stage.Version,
                "Platform : " + Platform.pPlatformID,
                "OS Version : " + MobileUtilities.GetOSVersion(),
                "Product Version : " + ProductConfig.pProductVersion,
                "Device Name : " + device.Name,
                "Device Model : " + device.Model,
                string.Create(CultureInfo.InvariantCulture, $"System Memory : {device.SystemMemoryMB} MB"),
                "System Memory(Native API) : " + MobileUtilities.FormatBytes(MobileUtilities.GetDeviceTotalMemory()),
                string.Create(CultureInfo.InvariantCulture, $"Graphics Memory : {device.GraphicsMemoryMB} MB"),
                "Operating System : " + device.System,
                "Server Type : Live",
                "Build Type : CDN",
                new string('-', 51) + "\n",
            }
        )
            Write(line);
        return _FileName;
    }

    /// <summary>Starts the log file again. Returns false if there is none.</summary>
    public bool ClearLog()
    {
        if (!Files.Exists(mFullPath))
            return false;
        Close();
        Files.Delete(mFullPath);
        CreateLogFile();
        return true;
    }

    private void OnWritten(LogEntry entry)
    {
        var wanted = entry.Kind switch
        {
            LogKind.Warning => _ShowWarning,
            LogKind.Log => _ShowLog,
            _ => _ShowError,
        };
        if (!wanted || mWriter == null || mWritten > LargestFile)
            return;
        mWritten += entry.Text.Length + entry.Stack.Length;
        Write(entry.Text);
        if (_ShowStackTrace)
            Write("\n" + entry.Stack);
        Write(new string('-', 124));
    }

    private void OnUnhandled(object sender, UnhandledExceptionEventArgs report)
    {
        if (report.ExceptionObject is not Exception e || mWriter == null)
            return;
        try
        {
            mWriter.WriteLine($"UnhandledException\n{e.Source}\n{e.Message}\n{e.StackTrace}");
        }
        catch (Exception failure)
        {
            Write(failure.Message);
        }
    }

    private void Write(string line) => Try(() => mWriter?.WriteLine(line));

    private void Close()
    {
        Try(() => mWriter?.Dispose());
        mWriter = null;
    }

    // Without free space or write permission there is no log. The user is told about that elsewhere, in plain words.
    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }
}
