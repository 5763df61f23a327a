namespace Zidaz;

/// <summary>
/// One request to the web, to a file ("file:///cache/a.png", "file:///app!/x.xml", also with "jar:" in front) or to the
/// home server ("http://home/"). It runs in the background; its state changes only between two ticks.
/// </summary>
public sealed class WebRequest(string address, string method = "GET") : Operation
{
    private double mSentAt;

    /// <summary>GET, POST, PUT or DELETE.</summary>
    public string Method { get; set; } = method;

    /// <summary>May change until it is sent.</summary>
    public string Address { get; set; } = address;

    public List<KeyValuePair<string, string>> Headers { get; } = [];

    /// <summary>Fields of a form, in this order; used when there is no <see cref="Body"/>.</summary>
    public List<KeyValuePair<string, string>> Form { get; } = [];

    public byte[]? Body { get; set; }

    /// <summary>Seconds of real time until it is given up; 0 for never.</summary>
    public float TimeoutSeconds { get; set; }

    /// <summary>What the reply is decoded to before the request is done.</summary>
    public WebContent Content { get; set; }

    /// <summary>0 without any answer.</summary>
    public int Status { get; internal set; }

    /// <summary>1 once the body is out.</summary>
    public float Sent { get; internal set; }

    /// <summary>Grows with every block, also when the length is unknown.</summary>
    public float Received { get; internal set; }

    /// <summary>The reply, also after an error.</summary>
    public byte[] Bytes { get; internal set; } = [];

    public string Text => Texts.Read(Bytes);

    /// <summary>The decoded picture; null if it was none.</summary>
    public Texture? Texture { get; internal set; }

    /// <summary>The decoded sound; null if it was none.</summary>
    public SoundClip? Sound { get; internal set; }

    /// <summary>The reply's headers, names in any case.</summary>
    public IReadOnlyDictionary<string, string> ReplyHeaders { get; internal set; } = new Dictionary<string, string>();

    internal WebExchange? Exchange { get; private set; }

    /// <summary>Ticks have waited for it as long as they may.</summary>
    internal TimeSpan Waited { get; set; }

    /// <summary>A second call does nothing.</summary>
    public WebRequest Send()
    {
        if (Exchange != null || IsDone)
            return this;
        mSentAt = Clock.Real;
        Exchange = new WebExchange(this);
        WebRequests.Add(this);
        return this;
    }

    /// <summary>Closes the connection; the request is done, with an error.</summary>
    public void Abort()
    {
        if (IsDone)
            return;
        GiveUp(WebReply.Aborted);
    }

    /// <summary>Takes over what the background has done since the last tick.</summary>
    internal void Follow()
    {
        if (IsDone)
            return;
        if (Exchange!.Reply.IsCompleted)
        {
            Take(Exchange.Reply.Result);
        }
        else if (TimeoutSeconds > 0 && Clock.Real - mSentAt > TimeoutSeconds)
        {
            GiveUp(WebReply.TimedOut);
        }
        else
        {
            Sent = Exchange.Sent;
            Received = Exchange.Received;
            Progress = Exchange.Received;
        }
    }

    private void GiveUp(string error)
    {
        Exchange?.Abort();
        Take(WebReply.Failed(error));
    }

    private void Take(WebReply reply)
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
