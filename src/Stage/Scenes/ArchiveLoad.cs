/*
 * Turns bytes or a web request into an open archive without blocking the tick. Parsing, and for
 * downloads the receive callback, run in a background task, while Advance polls for the result and
 * creates the Archive itself. Both Begin overloads register the operation in one shared list that
 * AdvanceAll runs.
 */
namespace Zidaz;

/// <summary>Asynchronous download and opening of an archive.</summary>
public sealed class ArchiveLoad : Operation
{
    private static readonly PolledOperations<ArchiveLoad> Open = new(load => load.Advance());

    private readonly string mName;
    private readonly WebRequest? mRequest;
    private Task<ArchiveFile>? mFiles;
    private Func<byte[], ArchiveFile>? mReceive;

    private ArchiveLoad(string name, WebRequest? request, Func<byte[], ArchiveFile>? receive)
    {
        mName = name;
        mRequest = request;
        mReceive = receive;
    }

    public Archive? Archive { get; private set; }

    internal static void AdvanceAll() => Open.Run();

    internal static ArchiveLoad Begin(string name, Func<ArchiveFile> open) =>
        Open.Add(new ArchiveLoad(name, null, null) { mFiles = Task.Run(open) });

    /// <summary>Opens the archive that a web request downloads.</summary>
    internal static ArchiveLoad Begin(string name, WebRequest request, Func<byte[], ArchiveFile> receive) =>
        Open.Add(new ArchiveLoad(name, request, receive));

    /// <summary>
    /// Returns true once the operation is over, whether it succeeded or failed.
    /// </summary>
    private bool Advance()
    {
        if (mRequest != null && mFiles == null)
        {
            // Stops at .95, because 1 is set only when the archive exists; half a download shows
            // as .475.
            Progress = mRequest.Received * .95f;
            if (!mRequest.IsDone)
                return false;
            if (mRequest.Error != null || mRequest.Status is not (200 or 304))
                return Fail(mRequest.Error ?? $"status {mRequest.Status}");
            mFiles = Task.Run(() => mReceive!(mRequest.Bytes));
        }
        if (!BackgroundTasks.IsReady(mFiles!))
            return false;
        // The task wraps its error in an AggregateException; the base exception has the message
        // worth showing, such as "it is cut short".
        if (mFiles!.Exception is { } exception)
            return Fail(exception.GetBaseException().Message);
        Archive = new Archive(mFiles.Result);
        Progress = 1;
        IsDone = true;
        return true;
    }

    private bool Fail(string error)
    {
        Log.Error($"Archive {mName} can't be opened: {error}");
        Error = error;
        IsDone = true;
        return true;
    }
}
