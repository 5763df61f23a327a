namespace Zidaz.Tests;

using System.Net;
using System.Text;
using WebRequest = Zidaz.WebRequest;

public class WebTests
{
    private readonly SemaphoreSlim mNextBlock = new(0);
    private SmallServer mServer;
    private TimeSpan mPatience;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mServer = new SmallServer(Answer);
        WebRequests.HomeAddress = mServer.Address;
        WebRequests.Opening = Task.CompletedTask;
        mPatience = BackgroundTasks.Timeout;
    }

    [TearDown]
    public void End()
    {
        mServer.Dispose();
        Stage.Reset();
        Files.Home = "";
        BackgroundTasks.Timeout = mPatience;
    }

    private async Task Answer(HttpListenerContext call)
    {
        var path = call.Request.Url!.AbsolutePath;
        if (path == "/silent")
            return;
        if (path == "/slow")
        {
            for (var i = 0; i < 3; i++)
            {
                await mNextBlock.WaitAsync();
                await call.Response.OutputStream.WriteAsync(new byte[1000]);
                await call.Response.OutputStream.FlushAsync();
            }
            call.Response.Close();
            return;
        }
        var body = await new StreamReader(call.Request.InputStream).ReadToEndAsync();
        call.Response.StatusCode = path == "/missing" ? 404 : 200;
        call.Response.Headers["Signature"] = "abc";
        call.Response.OutputStream.Write(
            Encoding.UTF8.GetBytes($"{call.Request.HttpMethod} {body} {call.Request.Headers["X-Kind"]}".Trim())
        );
        call.Response.Close();
    }

    private static WebRequest Finish(WebRequest request)
    {
        request.Send();
        Assert.That(request.IsDone, Is.False, "nothing changes before the next tick");
        for (var i = 0; i < 300 && !request.IsDone; i++)
            Stage.Tick();
        return request;
    }

    [Test]
    public void RequestsReachTheHomeServer()
    {
        var post = new WebRequest("https://home/call", "POST");
        post.Form.AddRange([new("b", "1 & 2"), new("a", "ä")]);
        post.Headers.Add(new("X-Kind", "form"));
        Finish(post);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(post.Error, Is.Null);
            Assert.That(post.Status, Is.EqualTo(200));
            Assert.That(post.Text, Is.EqualTo("POST b=1+%26+2&a=%C3%A4 form"));
            Assert.That(post.ReplyHeaders["SIGNATURE"], Is.EqualTo("abc"));
            Assert.That(post.Sent, Is.EqualTo(1f));
            Assert.That(
                Finish(new WebRequest("http://home/x", "PUT") { Body = "raw"u8.ToArray() }).Text,
                Is.EqualTo("PUT raw")
            );
        }
        var missing = Finish(new WebRequest("http://home/missing"));
        using (Assert.EnterMultipleScope())
        {
            Assert.That(missing.Status, Is.EqualTo(404));
            Assert.That(missing.Error, Is.EqualTo("HTTP/1.1 404 Not Found"));
            Assert.That(missing.Text, Is.EqualTo("GET"));
        }
    }

    [Test]
    public void EveryRequestEnds()
    {
        BackgroundTasks.Timeout = TimeSpan.FromSeconds(.1);
        Assert.That(
            Finish(new WebRequest("http://home/silent") { TimeoutSeconds = .2f }).Error,
            Is.EqualTo("Request timeout")
        );
        var aborted = new WebRequest("http://home/silent").Send();
        aborted.Abort();
        Assert.That((aborted.IsDone, aborted.Error), Is.EqualTo((true, "Request aborted")));
        mServer.Dispose();
        Assert.That(Finish(new WebRequest("http://home/x")).Error, Does.StartWith("Could not resolve host"));
        Device.Facts = Device.Facts with { HasNetwork = false };
        Assert.That(
            Finish(new WebRequest("http://example.org/x")).Error,
            Is.EqualTo("Could not resolve host: example.org")
        );
        Assert.That(WebRequests.Open, Is.Zero);
    }

    [Test]
    public void AReplyOfUnknownLengthShowsThatItComes()
    {
        Stage.Headless = false;
        try
        {
            var request = new WebRequest("http://home/slow", "POST") { Body = new byte[100_000] }.Send();
            var before = 0f;
            for (var i = 0; i < 3; i++)
            {
                mNextBlock.Release();
                Assert.That(SpinWait.SpinUntil(() => Follow(request).Received > before, 5000), $"block {i + 1}");
                Assert.That(request.Sent, Is.EqualTo(1));
                before = request.Received;
            }
            Assert.That(SpinWait.SpinUntil(() => Follow(request).IsDone, 5000));
            Assert.That(request.Bytes, Has.Length.EqualTo(3000));
        }
        finally
        {
            Stage.Headless = true;
        }

        static WebRequest Follow(WebRequest request)
        {
            Stage.Tick();
            return request;
        }
    }

    [Test]
    public void PicturesAreDecodedBeforeTheEnd()
    {
        Files.Write("/cache/a.png", new Texture(3, 2).EncodePng());
        Files.Write("/cache/b.png", "no picture");
        Assert.That(
            Finish(new WebRequest("file:///cache/a.png") { Content = WebContent.Picture }).Texture?.Width,
            Is.EqualTo(3)
        );
        var broken = Finish(new WebRequest("file:///cache/b.png") { Content = WebContent.Picture });
        Assert.That((broken.Texture, broken.Error), Is.EqualTo(((Texture?)null, (string?)null)));
    }

    [TestCase("file:///cache/a.txt?v=3", 200, "hello")]
    [TestCase("jar:file:///cache/a.txt", 200, "hello")]
    [TestCase("file:///cache/b.txt", 404, "")]
    [TestCase("file:///etc/passwd", 404, "")]
    public void FilesAnswerLikeTheWeb(string address, int status, string text)
    {
        Files.Write("/cache/a.txt", "hello");
        var request = Finish(new WebRequest(address));
        Assert.That((request.Status, request.Text), Is.EqualTo((status, text)));
    }
}
