namespace Zidaz;

using SkiaSharp;

/// <summary>Decodes the frames of a film on background threads, a few frames ahead of playback.</summary>
internal sealed class FilmDecoder(Film film) : IDisposable
{
    private const int Ahead = 3;

    private sealed class Slot
    {
        public int Index = -1;
        public Task Work = Task.CompletedTask;
        public SKBitmap? Bitmap;
    }

    // Frame buffers. One is being displayed, and a canvas may still be using the previous one.
    private readonly Slot[] mSlots = [.. Enumerable.Range(0, Ahead + 3).Select(_ => new Slot())];
    private Slot? mShown;
    private Slot? mBefore;

    /// <summary>Returns a frame, or null if it hasn't been decoded yet.</summary>
    /// <param name="step">Number of frames to the next one that will be needed.</param>
    public SKBitmap? Find(int index, int step)
    {
        var slot = Prepare(index, index, step);
        for (var i = 1; i <= Ahead && index + i * step < film.Count; i++)
            Prepare(index + i * step, index, step);
        if (slot is null || !BackgroundTasks.IsReady(slot.Work))
            return null;
        if (!ReferenceEquals(slot, mShown))
        {
            mBefore = mShown;
            mShown = slot;
        }
        return slot.Bitmap;
    }

    /// <summary>Buffers that are still in use by the decoder are freed when it has finished.</summary>
    public void Dispose()
    {
        foreach (var slot in mSlots)
            slot.Work.ContinueWith(static (_, slot) => ((Slot)slot!).Bitmap?.Dispose(), slot, TaskScheduler.Default);
    }

    private Slot? Prepare(int index, int first, int step)
    {
        Slot? free = null;
        foreach (var slot in mSlots)
        {
            if (slot.Index == index)
                return slot;
            if (ReferenceEquals(slot, mShown) || ReferenceEquals(slot, mBefore) || !slot.Work.IsCompleted)
                continue;
            // Keeps frames that have been decoded ahead.
            if (slot.Index < first || slot.Index > first + Ahead * step)
                free = slot;
        }
        if (free is null)
            return null;
        free.Index = index;
        free.Work = Task.Run(() => Unpack(free, index));
        return free;
    }

    private void Unpack(Slot slot, int index)
    {
        using var data = SKData.CreateCopy(film[index]);
        using var codec = SKCodec.Create(data);
        if (codec == null || (codec.Info.Width, codec.Info.Height) != (film.Width, film.Height))
        {
            // A damaged frame, which may claim to be huge. The film continues with an older frame or a black one.
            slot.Bitmap ??= new SKBitmap(new SKImageInfo(1, 1, SKColorType.Rgba8888, SKAlphaType.Opaque));
            return;
        }
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        if (slot.Bitmap == null || slot.Bitmap.Info != info)
        {
            slot.Bitmap?.Dispose();
            slot.Bitmap = new SKBitmap(info);
        }
        codec.GetPixels(info, slot.Bitmap.GetPixels());
    }
}
