namespace Zidaz;

/// <summary>Decoder that reads the samples of a clip for one voice. Only used by the mixer thread.</summary>
internal interface ISoundReader : IDisposable
{
    /// <summary>Fills the buffer with interleaved samples and returns the number of complete frames, or 0 at the end.</summary>
    int Read(Span<float> block);

    void Seek(long frame);
}
