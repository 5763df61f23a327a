/*
 * Writes the bytes of a request to the network stream and reports the share written after each
 * block: 40,000 bytes give about .41, .82 and 1.
 */
namespace Zidaz;

using System.Net;

/// <summary>Body of a web request, sent in blocks so that the upload progress can be reported.</summary>
internal sealed class WebBody(byte[] bytes, Action<float> tell) : HttpContent
{
    private const int Block = 16 << 10;

    protected override async Task SerializeToStreamAsync(
        Stream stream,
        TransportContext? context,
        CancellationToken end
    )
    {
        for (var at = 0; at < bytes.Length; at += Block)
        {
            await stream.WriteAsync(bytes.AsMemory(at, Math.Min(Block, bytes.Length - at)), end).ConfigureAwait(false);
            tell(Math.Min(at + Block, bytes.Length) / (float)bytes.Length);
        }
        // An empty body skips the loop, so its progress reaches 1 only here.
        tell(1);
    }

    protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) =>
        SerializeToStreamAsync(stream, context, CancellationToken.None);

    protected override bool TryComputeLength(out long length)
    {
        // A known length lets the client send Content-Length.
        length = bytes.Length;
        return true;
    }
}
