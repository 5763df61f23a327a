namespace Zidaz.Tests;

using static Zidaz.Tests.Shots;

/// <summary>Screens that show everything a canvas can draw. Each is saved in artifacts/shots, to be looked at.</summary>
public class GalleryTests
{
    private SceneObject mCanvas = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mCanvas = Canvas().Owner;
    }

    [Test]
    public void Texts()
    {
        Put<Image>(mCanvas, 0, 0, 1280, 720).Color = new Color(1, .98f, .94f);
        var y = 14f;
        foreach (var size in new[] { 14, 18, 24, 32, 44, 60 })
        {
            Write(mCanvas, $"Find the apple, Tom! {size}", 24, y, 640, size * 1.22f, size, TextAlignment.MiddleLeft);
            Write(mCanvas, $"AVOCADO Type Way {size}", 660, y, 620, size * 1.22f, size, TextAlignment.MiddleLeft).Style = FontStyle.Bold;
            y += size * 1.22f + 6;
        }
        for (var i = 0; i < 9; i++)
        {
            var (x, top) = (24 + i % 3 * 204, 290 + i / 3 * 134);
            Put(mCanvas, "card-white", x, top, 196, 128);
            Write(mCanvas, ((TextAlignment)i).ToString().Replace("er", "er\n").Replace("Middle", "Middle\n"), x + 16, top + 12, 164, 96, 20, (TextAlignment)i);
        }
        Put(mCanvas, "panel-white", 650, 290, 300, 260);
        Write(mCanvas, "A <b>bold</b> and a <i>slanted</i> word, <color=#E5484D>red</color>, <size=40>large</size> and [1F9D55]green to the end, [CHILD_NAME]", 676, 306, 248, 220, 22, TextAlignment.UpperLeft);
        Put(mCanvas, "panel-blue", 960, 290, 300, 260);
        var best = Write(mCanvas, "Best fit finds the largest size that leaves all words whole", 986, 306, 248, 216);
        (best.BestFit, best.LargestSize, best.Style) = (true, 80, FontStyle.Bold);
        var cut = Write(mCanvas, "Rows that don't fit the rectangle are cut, and this one has far too many words for two rows of text, as anybody can see here.", 650, 570, 600, 54, 20, TextAlignment.UpperLeft);
        cut.Vertical = TextOverflow.Fit;
        Write(mCanvas, "Äpfel, señor, façade, 3 × 4 = 12, “yes” – no…", 650, 640, 600, 50, 26, TextAlignment.MiddleLeft);
        AssertShown("texts", 40, 100);
    }

    [Test]
    public void Images()
    {
        Put<RawImage>(mCanvas, 0, 0, 1280, 720).Texture = Photo("backgrounds/welcome.jpg");
        var y = 24f;
        foreach (var colour in new[] { "green", "blue", "yellow", "red", "purple", "white" })
        {
            Put(mCanvas, $"button-pill-{colour}", 24, y, 210, 72);
            Write(mCanvas, "Play", 24, y, 210, 64, 30).Color = colour == "white" ? Ink : Color.White;
            Put(mCanvas, $"button-round-{colour}", 250, y - 4, 80, 80);
            Put(mCanvas, $"button-square-{colour}", 346, y - 4, 80, 80);
            Put(mCanvas, "icon-play", 268, y + 10, 44, 44).Color = colour == "white" ? new Color(.2f, .6f, .95f) : Color.White;
            y += 88;
        }
        for (var i = 0; i < 6; i++)
        {
            var icon = Put(mCanvas, "icon-clock", 450 + i * 88, 24, 80, 80);
            (icon.Kind, icon.FillDirection, icon.FillAmount) = (ImageKind.Filled, (FillDirection)i, .65f);
            var bar = Put(mCanvas, "progress-trough", 450, 120 + i * 44, 300, 38);
            bar = Put(mCanvas, $"progress-fill-{new[] { "green", "yellow", "blue" }[i % 3]}", 450, 120 + i * 44, 300, 38);
            (bar.Kind, bar.FillAmount) = (ImageKind.Filled, new[] { 0, .04f, .12f, .5f, .9f, 1 }[i]);
        }
        Put(mCanvas, "icon-paw", 770, 120, 240, 160).Kind = ImageKind.Tiled;
        var kept = Put(mCanvas, "icon-apple", 770, 290, 240, 100);
        kept.KeepAspect = true;
        var stretched = Put(mCanvas, "icon-apple", 770, 400, 240, 60);
        stretched.Color = new Color(1, 1, 1, .6f);
        for (var i = 0; i < 5; i++) Put(mCanvas, "icon-star", 450 + i * 62, 396 + i * 4, 96 - i * 18, 96 - i * 18);
        var turned = Put(mCanvas, "card-white", 1060, 150, 160, 200);
        turned.Rect.LocalEuler = new Vector3(0, 0, -12);
        Put<RawImage>(turned.Owner, 20, 20, 120, 120).Texture = Photo("words/ball.png");
        Write(turned.Owner, "ball", 20, 142, 120, 40, 28);
        var part = Put<RawImage>(mCanvas, 1040, 400, 200, 112);
        (part.Texture, part.Part) = (Photo("backgrounds/load-village.jpg"), new Rect(.25f, .25f, .5f, .5f));
        AssertShown("images", 60, 60);
    }

    [Test]
    public void NestedMasks()
    {
        Put<Image>(mCanvas, 0, 0, 1280, 720).Color = new Color(.72f, .9f, .98f);
        var photo = Photo("backgrounds/load-harbour.jpg");
        var round = Put<Mask>(mCanvas, 60, 60, 520, 400);
        round.Radius = 60;
        Put<RawImage>(round.Owner, -100, 0, 720, 405).Texture = photo;
        var heart = Put(round.Owner, "icon-heart", 260, 140, 340, 340);
        heart.Owner.Add<Mask>().ShowsImage = false;
        Put<RawImage>(heart.Owner, -120, 0, 600, 340).Texture = Photo("backgrounds/load-village.jpg");
        var tilted = Put<Mask>(mCanvas, 680, 90, 400, 300);
        tilted.Owner.Rect!.LocalEuler = new Vector3(0, 0, 10);
        Put<RawImage>(tilted.Owner, 0, 0, 534, 300).Texture = photo;
        var inner = Put<Mask>(tilted.Owner, 150, 100, 300, 250);
        inner.Radius = 125;
        Put<Image>(inner.Owner, 0, 0, 300, 250).Color = new Color(1, .8f, .2f, .85f);
        for (var i = 0; i < 5; i++)
        {
            var group = Put<CanvasGroup>(mCanvas, 60 + i * 240, 500, 200, 180);
            group.Alpha = 1 - i * .2f;
            Put(group.Owner, "card-white", 0, 0, 200, 180);
            Put(group.Owner, "icon-gift", 52, 20, 96, 96);
            Write(group.Owner, $"{group.Alpha:P0}", 0, 116, 200, 44, 26);
        }
        AssertShown("masks", 60, 60, covered: false);
        AssertShown("masks", 320, 260);
    }

    // The first picture may use sizes of sprites that are only at hand.
    private static void AssertShown(string name, int x, int y, bool covered = true)
    {
        Stage.Tick();
        Save(name);
        var picture = Save(name);
        Color back = picture.GetPixel(2, 717);
        Color at = picture.GetPixel(x, 719 - y);
        Assert.That(at != back, Is.EqualTo(covered));
    }
}
