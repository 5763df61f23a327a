namespace Zidaz;

/// <summary>Gives the samples of a clip from the place where one player is. Only the mixing thread uses it.</summary>
internal interface ISoundReader : IDisposable
{
    /// <summary>Fills the block with interleaved samples and gives the number of whole frames; 0 at the end.</summary>
    int Read(Span<float> block);

    void Seek(long frame);
}
