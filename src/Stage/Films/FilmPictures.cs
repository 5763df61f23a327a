namespace Zidaz;

using SkiaSharp;

/// <summary>Unpacks the next pictures of a film on other threads, ahead of the time at which they are shown.</summary>
internal sealed class FilmPictures(Film film) : IDisposable
{
    private const int Ahead = 3;

    private sealed class Slot
    {
        public int Index = -1;
        public Task Work = Task.CompletedTask;
        public SKBitmap? Bitmap;
    }

    // One is shown, and the canvas may still hold the one before.
    private readonly Slot[] mSlots = [.. Enumerable.Range(0, Ahead + 3).Select(_ => new Slot())];
    private Slot? mShown;
    private Slot? mBefore;

    /// <summary>The picture once it is unpacked; null as long as it isn't.</summary>
    /// <param name="step">How many pictures later the next one will be wanted.</param>
    public SKBitmap? Find(int index, int step)
    {
        var slot = Prepare(index, index, step);
        for (var i = 1; i <= Ahead && index + i * step < film.Count; i++)
            Prepare(index + i * step, index, step);
        if (slot is null || !Background.IsReady(slot.Work))
            return null;
        if (!ReferenceEquals(slot, mShown))
        {
            mBefore = mShown;
            mShown = slot;
        }
        return slot.Bitmap;
    }

    /// <summary>What is being unpacked is let go as soon as it is done.</summary>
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
            // Pictures that are still to come stay.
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
            // A damaged picture, which may say that it is huge: the film goes on with an older one, or a black one.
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
