namespace Zidaz.Tests;

using SkiaSharp;

public class FilmTests
{
    private readonly List<string> mHeard = [];
    private FilmPlayer mPlayer;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mHeard.Clear();
        mPlayer = new SceneObject("Film").Add<FilmPlayer>();
        mPlayer.Prepared += _ => mHeard.Add("prepared");
        mPlayer.Began += _ => mHeard.Add("started");
        mPlayer.SeekDone += _ => mHeard.Add("there");
        mPlayer.Ended += _ => mHeard.Add("ended");
        mPlayer.Failed += (_, reason) => mHeard.Add(reason);
    }

    /// <summary>One second of ten pictures, each brighter than the one before, with a sound.</summary>
    internal static byte[] Make(int count = 10, int width = 32, int height = 16, Action<SKCanvas>? paint = null)
    {
        var pictures = Enumerable.Range(0, count).Select(i =>
        {
            using var bitmap = new SKBitmap(width, height);
            bitmap.Erase(new SKColor((byte)(i * 25), 0, 0));
            using var canvas = new SKCanvas(bitmap);
            paint?.Invoke(canvas);
            return bitmap.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray();
        }).ToList();
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write("FILM"u8);
        writer.Write((ushort)width);
        writer.Write((ushort)height);
        writer.Write(10f);
        writer.Write(count);
        var place = 16 + 4 * (count + 1);
        writer.Write(place);
        foreach (var picture in pictures) writer.Write(place += picture.Length);
        foreach (var picture in pictures) writer.Write(picture);
        return file.ToArray();
    }

    private static void Run(int ticks)
    {
        for (; ticks > 0; ticks--) Stage.Tick();
    }

    private int Red => mPlayer.Picture.Image.ToRasterImage().PeekPixels().GetPixelColor(3, 3).Red;

    [Test]
    public void ItPlaysToItsEndAndStartsOver()
    {
        mPlayer.Film = Film.Decode("a.film", Make());
        mPlayer.Play();
        Run(2);
        Assert.That((mPlayer.Length, mPlayer.Count, mPlayer.IsPlaying), Is.EqualTo((1f, 10, true)));
        Run(30);
        Assert.That((mPlayer.Frame, Red), Is.EqualTo((5, 125)).Within(3));
        Run(40);
        Assert.That((mHeard.ToArray(), mPlayer.IsPlaying, Red), Is.EqualTo((new[] { "prepared", "started", "ended" }, false, 225)).Within(3));
        mPlayer.Play();
        Run(1);
        Assert.That((mPlayer.IsPlaying, mPlayer.Frame), Is.EqualTo((true, 0)));
        mPlayer.IsLooping = true;
        mPlayer.Speed = 2;
        Run(75);
        Assert.That(mHeard.Count(heard => heard == "ended"), Is.EqualTo(3), "each pass tells its end");
    }

    [Test]
    public void JumpsEndAtTheLastPictureEvenWhilePaused()
    {
        mPlayer.Film = Film.Decode("a.film", Make());
        mPlayer.Prepare();
        Run(1);
        mPlayer.Time = .35f;
        Run(1);
        Assert.That((Red, mHeard[^1], mPlayer.IsPlaying), Is.EqualTo((75, "there", false)).Within(3));
        mPlayer.Frame = mPlayer.Count;
        Run(1);
        Assert.That(mHeard, Is.EqualTo(new[] { "prepared", "there", "there", "ended" }));
    }

    [Test]
    public void DamagedPicturesKeepNobodyWaiting()
    {
        var file = Make();
        file.AsSpan(BitConverter.ToInt32(file, 16 + 4 * 8)).Clear();
        mPlayer.Film = Film.Decode("a.film", file);
        mPlayer.Play();
        Run(70);
        Assert.That(mHeard, Is.EqualTo(new[] { "prepared", "started", "ended" }));
    }

    [TestCase("file:///etc/passwd")]
    [TestCase("")]
    public void WhatIsNoFilmFailsOnce(string address)
    {
        mPlayer.Address = address;
        mPlayer.Play();
        Run(3);
        Assert.That((mHeard.Count, mPlayer.Address, mPlayer.IsPlaying), Is.EqualTo((1, address, false)));
        Assert.That(new[] { Make()[..40], [.. "FILM"u8], Make()[..^20] }.Select(file => Film.Decode("broken", file)), Is.All.Null);
    }
}
