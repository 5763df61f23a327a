namespace Zidaz.Tests;

using static Finger;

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

    private int Red => mPlayer.Picture.Image.ToRasterImage().PeekPixels().GetPixelColor(3, 3).Red;

    [Test]
    public void ItPlaysToItsEndAndStartsOver()
    {
        mPlayer.Film = Film.Decode("a.film", SmallFilm.Make());
        mPlayer.Play();
        Ticks(2);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mPlayer.Length, Is.EqualTo(1f));
            Assert.That(mPlayer.Count, Is.EqualTo(10));
            Assert.That(mPlayer.IsPlaying);
        }
        Ticks(30);
        Assert.That((mPlayer.Frame, Red), Is.EqualTo((5, 125)).Within(3));
        Ticks(40);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mHeard, Is.EqualTo(new[] { "prepared", "started", "ended" }));
            Assert.That(mPlayer.IsPlaying, Is.False);
            Assert.That(Red, Is.EqualTo(225).Within(3));
        }
        mPlayer.Play();
        Ticks(1);
        Assert.That((mPlayer.IsPlaying, mPlayer.Frame), Is.EqualTo((true, 0)));
        mPlayer.IsLooping = true;
        mPlayer.Speed = 2;
        Ticks(75);
        Assert.That(mHeard.Count(heard => heard == "ended"), Is.EqualTo(3), "each pass tells its end");
    }

    [Test]
    public void JumpsEndAtTheLastPictureEvenWhilePaused()
    {
        mPlayer.Film = Film.Decode("a.film", SmallFilm.Make());
        mPlayer.Prepare();
        Ticks(1);
        mPlayer.Time = .35f;
        Ticks(1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Red, Is.EqualTo(75).Within(3));
            Assert.That(mHeard[^1], Is.EqualTo("there"));
            Assert.That(mPlayer.IsPlaying, Is.False);
        }
        mPlayer.Frame = mPlayer.Count;
        Ticks(1);
        Assert.That(mHeard, Is.EqualTo(new[] { "prepared", "there", "there", "ended" }));
    }

    [Test]
    public void DamagedPicturesKeepNobodyWaiting()
    {
        var file = SmallFilm.Make();
        file.AsSpan(BitConverter.ToInt32(file, 16 + 4 * 8)).Clear();
        mPlayer.Film = Film.Decode("a.film", file);
        mPlayer.Play();
        Ticks(70);
        Assert.That(mHeard, Is.EqualTo(new[] { "prepared", "started", "ended" }));
    }

    [TestCase("file:///etc/passwd")]
    [TestCase("")]
    public void WhatIsNoFilmFailsOnce(string address)
    {
        mPlayer.Address = address;
        mPlayer.Play();
        Ticks(3);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mHeard, Has.Count.EqualTo(1));
            Assert.That(mPlayer.Address, Is.EqualTo(address));
            Assert.That(mPlayer.IsPlaying, Is.False);
            Assert.That(
                new[] { SmallFilm.Make()[..40], [.. "FILM"u8], SmallFilm.Make()[..^20] }.Select(file =>
                    Film.Decode("broken", file)
                ),
                Is.All.Null
            );
        }
    }
}
