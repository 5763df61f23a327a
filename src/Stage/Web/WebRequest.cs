namespace Zidaz;

/// <summary>
/// HTTP request to the web or to the home server ("http://home/"), or access to a local file ("file:///cache/a.png",
/// "file:///app!/x.xml", optionally with the prefix "jar:"). Asynchronous: its state only changes between ticks.
/// </summary>
public sealed class WebRequest(string address, string method = "GET") : Operation
{
    private double mSentAt;

    /// <summary>HTTP method: GET, POST, PUT or DELETE.</summary>
    public string Method { get; set; } = method;

    /// <summary>Address of the request. Can be changed until it is sent.</summary>
    public string Address { get; set; } = address;

    public List<KeyValuePair<string, string>> Headers { get; } = [];

    /// <summary>Form fields in the order in which they are sent. Only used without a <see cref="Body"/>.</summary>
    public List<KeyValuePair<string, string>> Form { get; } = [];

    public byte[]? Body { get; set; }

    /// <summary>Timeout in seconds of real time, or 0 for none.</summary>
    public float TimeoutSeconds { get; set; }

    /// <summary>Format to which the reply is decoded in the background.</summary>
    public WebContent Content { get; set; }

    /// <summary>HTTP status code, or 0 if there was no reply.</summary>
    public int Status { get; internal set; }

    /// <summary>Upload progress from 0 to 1.</summary>
    public float Sent { get; internal set; }

    /// <summary>Download progress from 0 to 1. Also rises if the length is unknown.</summary>
    public float Received { get; internal set; }

    /// <summary>Body of the reply, even if the request has failed.</summary>
    public byte[] Bytes { get; internal set; } = [];

    public string Text => Texts.Read(Bytes);

    /// <summary>The decoded image, or null if the reply wasn't one.</summary>
    public Texture? Texture { get; internal set; }

    /// <summary>The decoded sound, or null if the reply wasn't one.</summary>
    public SoundClip? Sound { get; internal set; }

    /// <summary>Headers of the reply. Names are case-insensitive.</summary>
    public IReadOnlyDictionary<string, string> ReplyHeaders { get; internal set; } = new Dictionary<string, string>();

    internal WebExchange? Exchange { get; private set; }

    /// <summary>Time that ticks without a window have already waited for this request.</summary>
    internal TimeSpan Waited { get; set; }

    /// <summary>Sends the request. Further calls have no effect.</summary>
    public WebRequest Send()
    {
        if (Exchange != null || IsDone)
            return this;
        mSentAt = Clock.Real;
        Exchange = new WebExchange(this);
        WebRequests.Add(this);
        return this;
    }

    /// <summary>Cancels the request and closes the connection. It is then done, with an error.</summary>
    public void Abort()
    {
        if (IsDone)
            return;
        Fail(WebReply.Aborted);
    }

    /// <summary>Copies the progress and result from the background thread. Called once per tick.</summary>
    internal void Poll()
    {
        if (IsDone)
            return;
        if (Exchange!.Reply.IsCompleted)
        {
            Complete(Exchange.Reply.Result);
        }
        else if (TimeoutSeconds > 0 && Clock.Real - mSentAt > TimeoutSeconds)
        {
            Fail(WebReply.TimedOut);
        }
        else
        {
            Sent = Exchange.Sent;
            Received = Exchange.Received;
            Progress = Exchange.Received;
        }
    }

    private void Fail(string error)
    {
        Exchange?.Abort();
        Complete(WebReply.Failed(error));
    }

    private void Complete(WebReply reply)
    {
        Status = reply.Status;
        Error = reply.Error;
        Bytes = reply.Bytes;
        ReplyHeaders = reply.Headers;
        Texture = reply.Texture;
        Sound = reply.Sound;
        Sent = Received = Progress = 1;
        IsDone = true;
    }
}
