/*
 * Carries one request from construction to a finished WebReply, while its owner polls Reply, Sent
 * and Received. The constructor chooses between reading a file, an HTTP exchange and an immediate
 * failure, which needs no background task. File and HTTP work both run inside Guard, which decodes
 * the result and turns exceptions into failed replies. The two progress fields are volatile
 * because the worker writes them while another thread reads them. Abort cancels mEnd, which the
 * HTTP path observes in its awaits.
 */
namespace Zidaz;

using System.Net;

/// <summary>Background part of a web request: sends it and downloads the reply on another thread.</summary>
internal sealed class WebExchange
{
    private const int Block = 64 << 10;

    /// <summary>Maximum initial buffer size. The buffer of a larger reply grows during the download.</summary>
    private const int LargestPromise = 16 << 20;

    /// <summary>
    /// Shared by all exchanges, so that connections are pooled and reused.
    /// </summary>
    private static readonly HttpClient Web = MakeClient(useProxy: true);
    private static readonly HttpClient Home = MakeClient(useProxy: false);

    private readonly CancellationTokenSource mEnd = new();
    private readonly string mAddress;
    private readonly WebContent mContent;
    private volatile float mSent;
    private volatile float mReceived;

    public WebExchange(WebRequest request)
    {
        // Copied because the request's properties stay settable while the worker runs.
        mAddress = request.Address;
        mContent = request.Content;
        // Checked before the network, so that files can be read offline.
        if (WebRequests.FindFile(mAddress) is { } file)
            Reply = Task.Run(() => Guard(() => Task.FromResult(ReadFile(file))));
        else if (!Device.Facts.HasNetwork)
            Reply = Task.FromResult(WebReply.Unresolved(mAddress));
        else if (Build(request) is { } message)
            Reply = Task.Run(() => Guard(() => Exchange(message)));
        else
            Reply = Task.FromResult(WebReply.Failed($"{mAddress} isn't a web address."));
    }

    /// <summary>Completes with the reply. Never throws: errors are reported in the reply.</summary>
    public Task<WebReply> Reply { get; }

    public float Sent => mSent;

    public float Received => mReceived;

    public void Abort() => mEnd.Cancel();

    private static HttpClient MakeClient(bool useProxy)
    {
        // Cookies are off because the client is shared and would carry them from one request to
        // another. The connection lifetime makes a long-lived client look up host names again.
        var handler = new SocketsHttpHandler
        {
            AutomaticDecompression = DecompressionMethods.All,
            UseCookies = false,
            UseProxy = useProxy,
            PooledConnectionLifetime = TimeSpan.FromMinutes(2),
        };
        // The client's default timeout would cut off long downloads; WebRequest.Poll applies
        // TimeoutSeconds instead.
        return new HttpClient(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    /// <summary>Copies everything that the game could still change, on the game thread.</summary>
    private HttpRequestMessage? Build(WebRequest request)
    {
        if (!Uri.TryCreate(mAddress, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return null;
        var message = new HttpRequestMessage(new HttpMethod(request.Method), uri);
        if (request.Body != null)
        {
            message.Content = new WebBody(request.Body, sent => mSent = sent);
        }
        else if (request.Form.Count > 0 || request.Method == "POST")
        {
            // A POST without fields also comes here and gets an empty body. The encoded form is
            // already in memory, so Result doesn't wait for the network. WebBody sets no content
            // type, hence the copy.
            using var form = new FormUrlEncodedContent(request.Form);
            message.Content = new WebBody(form.ReadAsByteArrayAsync().Result, sent => mSent = sent);
            message.Content.Headers.ContentType = form.Headers.ContentType;
        }
        else
        {
            mSent = 1;
        }
        foreach (var (name, value) in request.Headers)
        {
            // Returns false for headers that belong to the content, such as Content-Type. These
            // replace the value set above, and are dropped if there is no body.
            if (message.Headers.TryAddWithoutValidation(name, value))
                continue;
            message.Content?.Headers.Remove(name);
            message.Content?.Headers.TryAddWithoutValidation(name, value);
        }
        return message;
    }

    private async Task<WebReply> Guard(Func<Task<WebReply>> work)
    {
        try
        {
            // Decoding happens inside the try, so that its exceptions become failed replies too.
            return Decode(await work().ConfigureAwait(false));
        }
        catch (OperationCanceledException)
        {
            // After a timeout this reply goes unread, since Poll has already completed the request
            // with its own error.
            return WebReply.Failed(WebReply.Aborted);
        }
        catch (HttpRequestException e) when (e.HttpRequestError == HttpRequestError.NameResolutionError)
        {
            return WebReply.Unresolved(mAddress);
        }
        // If the home server isn't running, it is reported as an unknown host.
        catch (HttpRequestException e)
            when (e.HttpRequestError == HttpRequestError.ConnectionError && WebRequests.IsHome(mAddress))
        {
            return WebReply.Unresolved(mAddress);
        }
        catch (Exception e)
        {
            return WebReply.Failed(e.Message);
        }
    }

    private static WebReply ReadFile(string path) =>
        Files.Exists(path)
            ? new WebReply(200, null, Files.ReadBytes(path), WebReply.NoHeaders)
            : new WebReply(404, "HTTP/1.1 404 Not Found", [], WebReply.NoHeaders);

    private WebReply Decode(WebReply reply)
    {
        // Statuses from 400 up carry an error, so an error page is returned as bytes and not
        // decoded.
        if (reply.Error != null || mContent == WebContent.Bytes)
            return reply;
        // The last part of the path without the query: "a/pic.png?v=2" gives "pic.png".
        var name = Path.GetFileName(mAddress.Split('?')[0]);
        return mContent == WebContent.Picture
            ? reply with
            {
                Texture = Texture.Decode(name, reply.Bytes),
            }
            : reply with
            {
                Sound = SoundClip.Decode(name, reply.Bytes),
            };
    }

    private async Task<WebReply> Exchange(HttpRequestMessage message)
    {
        using var sent = message;
        var client = Web;
        if (WebRequests.IsHome(mAddress))
        {
            // Neither a failed opening nor a cancellation throws here. SendAsync then meets the
            // same token or fails to connect, and Guard reports that.
            await WebRequests.Opening.WaitAsync(mEnd.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            client = Home;
            message.RequestUri = new Uri(WebRequests.Resolve(mAddress));
            message.Headers.Add(WebRequests.HomeKeyHeader, WebRequests.HomeKey);
        }
        // Returns once the headers are in; otherwise the whole body would be buffered before
        // ReadBody could report progress.
        using var reply = await client
            .SendAsync(message, HttpCompletionOption.ResponseHeadersRead, mEnd.Token)
            .ConfigureAwait(false);
        mSent = 1;
        var bytes = await ReadBody(reply.Content).ConfigureAwait(false);
        var headers = reply
            .Headers.Concat(reply.Content.Headers)
            .ToDictionary(
                header => header.Key,
                header => string.Join(", ", header.Value),
                StringComparer.OrdinalIgnoreCase
            );
        var error = (int)reply.StatusCode < 400 ? null : $"HTTP/1.1 {(int)reply.StatusCode} {reply.ReasonPhrase}";
        return new WebReply((int)reply.StatusCode, error, bytes, headers);
    }

    private async Task<byte[]> ReadBody(HttpContent content)
    {
        // Zero stands for an unknown length, which is also the case after automatic decompression.
        // Progress is then .5 after 64 KiB and .75 after 192 KiB.
        var expected = content.Headers.ContentLength ?? 0;
        await using var stream = await content.ReadAsStreamAsync(mEnd.Token).ConfigureAwait(false);
        using var body = new MemoryStream((int)Math.Clamp(expected, 0, LargestPromise));
        var block = new byte[Block];
        while (await stream.ReadAsync(block, mEnd.Token).ConfigureAwait(false) is > 0 and var read)
        {
            body.Write(block, 0, read);
            // If the length is unknown, the progress approaches 1 with each block.
            mReceived =
                expected > 0 ? Math.Min(body.Length / (float)expected, 1) : 1 - Block / (float)(Block + body.Length);
        }
        return body.ToArray();
    }
}
