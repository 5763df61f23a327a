namespace Zidaz.Tests;

using ZVQMiniGames.Sequence.NameMatch;

public class MyNameTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "MyName", hasReward: false);

    [TestCase("MyName")]
    [TestCase("LetterBook")]
    public void ListenAgainIsHeardWithoutAQuestion(string scene)
    {
        using var game = HeadlessGame.Start(scene);
        game.RunUntil(() => DEZidaz.Speech.pIsSpeaking, "the first words");
        game.RunUntil(() => !DEZidaz.Speech.pIsSpeaking, "their end");
        game.Tap("BtnSpeaker");
        Assert.That(DEZidaz.Speech.pIsSpeaking);
    }

    [TestCase("anna", "Anna")]
    [TestCase("ANNA", "Anna")]
    [TestCase("Jean-Luc 2", "Jeanluc")]
    [TestCase("Maximilianerich", "Maximilianer")]
    [TestCase("Wilhelmina-Charlotte", "Wilhelmina")]
    [TestCase("李", "Child")]
    [TestCase("zoë", "Zoë")]
    [TestCase("åsa", "Åsa")]
    [TestCase("ștefan", "Ștefan")]
    [TestCase("nguyễn", "Nguyễn")]
    public void ANameHasLettersOnly(string written, string played) =>
        Assert.That(GameManager.MakeName(written, GameManager.DefaultTrim), Is.EqualTo(played));

    [TestCase("ZoëÅsaŁukaszßØ", "zoeasalukaszso")]
    public void EveryLetterIsCalledByAPlainOne(string name, string called) =>
        Assert.That(string.Concat(name.Select(DEZidaz.StringUtil.PlainLetter)), Is.EqualTo(called));

    [Test]
    public void NoLetterOfANameIsWithoutAVoice() =>
        Assert.That(
            Enumerable
                .Range('A', 0x1F00 - 'A')
                .Select(code => (char)code)
                .Where(letter => GameManager.MakeName($"{letter}", GameManager.DefaultTrim) != "Child")
                .Where(letter => !char.IsAsciiLetterLower(DEZidaz.StringUtil.PlainLetter(letter))),
            Is.Empty
        );

    [Test]
    public void TheNameIsSpelledLetterByLetter()
    {
        using var game = HeadlessGame.Start("MyName");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pNext != null, "the letters");
        game.Run(1);
        var last = manager.pNext!.Value;
        game.Drag(Finger.Place(last.Block._Object), new Vector2(200, 500));
        game.Run(1);
        Assert.That(manager.pNext!.Value.Block, Is.EqualTo(last.Block));
        Assert.That(
            last.Block._Object.Transform.Position,
            Is.EqualTo(last.Block._Position),
            "beside its place it goes back"
        );
        foreach (var letter in manager.pUserName)
        {
            var (block, place) = manager.pNext!.Value;
            Assert.That(block._Value, Is.EqualTo(letter));
            game.Drag(Finger.Place(block._Object), Finger.Place(place._Object));
            game.Run(.5f);
        }
        game.RunUntil(() => Stage.Scene.Name != "MyName", "the way back");
    }

    [Test]
    public void ALetterThatComesTooEarlyIsNoMistake()
    {
        using var game = HeadlessGame.Start("MyName", grade: DEZidaz.Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pNext != null, "the letters");
        game.Run(1);
        var last = manager.pUserName.Length - 1;
        var next = manager.pNext!.Value.Block;
        game.Drag(Finger.Place($"PfDraggableLetter{last}"), Finger.Place($"PfWaterMarkedLetter{last}"));
        Assert.That(manager.mMistakes.pTotal, Is.Zero);
        Assert.That(DEZidaz.Speech.IsSaying(Library.Load<SoundClip>($"letter-{char.ToLowerInvariant(next._Value)}")));
        game.Run(1);
        Assert.That(manager.pNext!.Value.Block, Is.EqualTo(next));
    }

    /// <summary>A block stands on the finger, which is still below the place when the block is seen there.</summary>
    [Test]
    public void ABlockCountsWhereItIsSeen()
    {
        using var game = HeadlessGame.Start("MyName");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pNext != null, "the letters");
        game.Run(1);
        var (block, place) = manager.pNext!.Value;
        var finger = Finger.Place(block._Object);
        Finger.Press(finger);
        for (var look = 0; look < 5; look++)
        {
            finger += Finger.Place(place._Object) - Finger.Place(block._Object);
            Finger.Move(finger);
        }
        Finger.Lift();
        Assert.That(manager.pNext!.Value.Place, Is.Not.EqualTo(place));
    }

    [Test]
    public void WhoeverReachesForALaterLetterSeesWhichComesNext()
    {
        using var game = HeadlessGame.Start("MyName");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pNext != null, "the letters");
        game.Run(1);
        game.Tap("PfDraggableLetter2");
        Assert.That(DEZidaz.Tween.Tween.IsRunning(manager.pNext!.Value.Block._LetterRenderer!.Owner));
    }

    [Test]
    public void HelpPlacesALetterUnlessTheChildGoesOn()
    {
        using var game = HeadlessGame.Start("MyName");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pNext != null, "the letters");
        game.Run(6);
        var first = manager.pNext!.Value.Place;
        var button = Stage.Find("Hud/BtnHelp")!.Get<DEZidaz.UIWidget>()!;
        foreach (var goesOn in new[] { true, false })
        {
            game.Tap(Finger.Place(button.Owner));
            game.Run(.5f);
            Assert.That(button.pVisible, Is.False);
            if (goesOn)
                game.Tap(new Vector2(640, 600));
            game.Run(4);
            Assert.That(button.pVisible);
            Assert.That(manager.pNext!.Value.Place == first, Is.EqualTo(goesOn));
        }
    }
}
