namespace Zidaz.Tests;

using System.Net;
using System.Net.Sockets;

/// <summary>HTTP server on a free port, which answers one request at a time with the test's callback.</summary>
public sealed class SmallServer : IDisposable
{
    private readonly HttpListener mListener;

    public SmallServer(Func<HttpListenerContext, Task> answer)
    {
        var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        Address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}";
        free.Stop();
        mListener = new HttpListener { Prefixes = { Address + "/" } };
        mListener.Start();
        _ = Serve(answer);
    }

    /// <summary>Base address, without a slash at the end.</summary>
    public string Address { get; }

    public void Dispose() => mListener.Close();

    private async Task Serve(Func<HttpListenerContext, Task> answer)
    {
        while (mListener.IsListening)
        {
            HttpListenerContext call;
            try
            {
                call = await mListener.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            await answer(call);
        }
    }
}
