namespace Zidaz.Tests;

using System.Net;
using System.Net.Sockets;

/// <summary>A web server on a free port whose answers a test gives, one after the other.</summary>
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

    /// <summary>Without a slash at its end.</summary>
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
