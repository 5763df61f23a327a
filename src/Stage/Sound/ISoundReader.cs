namespace Zidaz;

internal interface ISoundReader : IDisposable
{
    /// <summary>Fills the block with interleaved samples and gives the number of whole frames; 0 at the end.</summary>
    int Read(Span<float> block);

    void Seek(long frame);
}
