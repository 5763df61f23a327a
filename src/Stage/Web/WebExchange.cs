namespace Zidaz;

using System.Net;

/// <summary>The background half of a request.</summary>
internal sealed class WebExchange
{
    private const int Block = 64 << 10;

    private static readonly HttpClient Client = new(new SocketsHttpHandler { AutomaticDecompression = DecompressionMethods.All, UseCookies = false, PooledConnectionLifetime = TimeSpan.FromMinutes(2) })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly CancellationTokenSource mEnd = new();
    private volatile float mSent, mReceived;

    public WebExchange(WebRequest request)
    {
        if (request.TimeoutSeconds > 0) mEnd.CancelAfter(TimeSpan.FromSeconds(request.TimeoutSeconds));
        var file = WebRequests.FindFile(request.Address);
        if (file != null) Reply = Task.Run(() => Decode(ReadFile(file), request.Address, request.Content));
        else if (!Device.Facts.HasNetwork) Reply = Task.FromResult(WebReply.Failed($"Could not resolve host: {NameOf(request.Address)}"));
        else Reply = Exchange(request);
    }

    public Task<WebReply> Reply { get; }

    public float Sent => mSent;

    public float Received => mReceived;

    public void Abort() => mEnd.Cancel();

    private static string NameOf(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri.Host : address;

    private static HttpRequestMessage? Build(WebRequest request)
    {
        if (!Uri.TryCreate(WebRequests.Resolve(request.Address), UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https")) return null;
        var message = new HttpRequestMessage(new HttpMethod(request.Method), uri);
        if (request.Body != null) message.Content = new ByteArrayContent(request.Body);
        else if (request.Form.Count > 0 || request.Method == "POST") message.Content = new FormUrlEncodedContent(request.Form);
        foreach (var (name, value) in request.Headers)
        {
            if (message.Headers.TryAddWithoutValidation(name, value)) continue;
            message.Content?.Headers.Remove(name);
            message.Content?.Headers.TryAddWithoutValidation(name, value);
        }
        return message;
    }

    private static WebReply ReadFile(string path)
    {
        try { return Files.Exists(path) ? new WebReply(200, null, Files.ReadBytes(path), WebReply.NoHeaders) : new WebReply(404, "HTTP/1.1 404 Not Found", [], WebReply.NoHeaders); }
        catch (Exception e) when (e is IOException or ArgumentException or UnauthorizedAccessException) { return new WebReply(404, e.Message, [], WebReply.NoHeaders); }
    }

    private static WebReply Decode(WebReply reply, string address, WebContent content)
    {
        if (reply.Error != null || content == WebContent.Bytes) return reply;
        var name = Path.GetFileName(address.Split('?')[0]);
        return content == WebContent.Picture ? reply with { Texture = Texture.Decode(name, reply.Bytes) } : reply with { Sound = SoundClip.Decode(name, reply.Bytes) };
    }

    private async Task<WebReply> Exchange(WebRequest request)
    {
        var address = request.Address;
        if (WebRequests.IsHome(address)) await WebRequests.Opening.WaitAsync(mEnd.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        var message = Build(request);
        if (message == null) return WebReply.Failed($"{address} is no address.");
        try
        {
            using var reply = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, mEnd.Token).ConfigureAwait(false);
            mSent = 1;
            var bytes = await ReadBody(reply.Content).ConfigureAwait(false);
            var headers = reply.Headers.Concat(reply.Content.Headers).GroupBy(header => header.Key, StringComparer.OrdinalIgnoreCase)
                .ToDictionary(group => group.Key, group => string.Join(", ", group.SelectMany(header => header.Value)), StringComparer.OrdinalIgnoreCase);
            var error = reply.IsSuccessStatusCode ? null : $"HTTP/1.1 {(int)reply.StatusCode} {reply.ReasonPhrase}";
            return Decode(new WebReply((int)reply.StatusCode, error, bytes, headers), address, request.Content);
        }
        catch (OperationCanceledException) { return WebReply.Failed("Request aborted"); }
        catch (HttpRequestException e) when (e.HttpRequestError is HttpRequestError.NameResolutionError or HttpRequestError.ConnectionError)
        {
            // A home without its server is a name that nobody answers to.
            return WebReply.Failed($"Could not resolve host: {NameOf(address)}");
        }
        catch (Exception e) when (e is HttpRequestException or IOException) { return WebReply.Failed(e.Message); }
        finally { message.Dispose(); }
    }

    private async Task<byte[]> ReadBody(HttpContent content)
    {
        var expected = content.Headers.ContentLength;
        await using var stream = await content.ReadAsStreamAsync(mEnd.Token).ConfigureAwait(false);
        var body = new MemoryStream((int)(expected ?? 0));
        var block = new byte[Block];
        while (await stream.ReadAsync(block, mEnd.Token).ConfigureAwait(false) is > 0 and var read)
        {
            body.Write(block, 0, read);
            // Without a length it comes nearer to the end with every block.
            mReceived = expected > 0 ? body.Length / (float)expected : 1 - Block / (float)(Block + body.Length);
        }
        mReceived = 1;
        return body.ToArray();
    }
}
