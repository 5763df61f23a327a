namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Store;

public class InvitationTests
{
    /// <summary>Returns the last voice-over that a child hears who touches nothing.</summary>
    [TestCase(null, 40, ExpectedResult = "hello-name-grown-up")]
    [TestCase("MainMenuZVQ", 25, ExpectedResult = "idle-2")]
    [TestCase("LetterBook", 20, ExpectedResult = "game-stickers")]
    public string APageSpeaksToWhoWaits(string? scene, float seconds)
    {
        using var game = HeadlessGame.Start(scene);
        game.RunUntil(
            () =>
                !ResourceManager.pLevelLoadingScreen
                && (scene != null || Stage.FindFirst<UIFUEEnterName>() is { pVisible: true }),
            "the place"
        );
        if (scene == "MainMenuZVQ")
        {
            StoreLoader.Load("", "", "", UILoadOptions.CURRENT_SCENE);
            game.RunUntil(() => Stage.FindFirst<UIStore>() != null, "the shop");
        }
        return Listen(game, seconds)[^1];
    }

    /// <summary>On the first page, the box is left once the name is written, and the green button once the box is checked.</summary>
    [TestCase("Agree", "", ExpectedResult = "hello-tap")]
    [TestCase("Name", "Mia", ExpectedResult = "hello-grown-up")]
    public string WhatIsDoneIsNotAskedForAgain(string tapped, string typed)
    {
        using var game = HeadlessGame.Start();
        game.RunUntil(() => Stage.FindFirst<UIFUEEnterName>() is { pVisible: true }, "the first page");
        game.Run(1);
        game.Tap("EnterName/Panel/" + tapped);
        game.Type(typed);
        return Listen(game, 40)[^1];
    }

    /// <summary>A child who is still thinking hears the question again, and only later whether it is still there.</summary>
    [Test]
    public void AGameRepeatsItsQuestionFirst()
    {
        using var game = HeadlessGame.Start("Quiz");
        var heard = Listen(game, 45);
        Assert.That(heard, Has.Count.EqualTo(3));
        Assert.That(heard[1], Is.EqualTo(heard[0]).And.Not.EqualTo("idle-1"));
        Assert.That(heard[2], Is.EqualTo("idle-1"));
    }

    /// <summary>What a quick child is told about its first move, or by the light bulb, cuts off the question.</summary>
    [TestCase("PopUp")]
    [TestCase("Baskets")]
    [TestCase("Critters", true)]
    public void AQuestionThatWasCutOffIsAskedAgainInTheNextPause(string scene, bool isHelped = false)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        game.Run(1);
        var manager = Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!;
        if (isHelped)
        {
            game.Tap("BtnHelp");
        }
        else
        {
            game.RunUntil(() => manager.FindMove(true) != null, "the first move");
            var (thing, place) = manager.FindMove(true)!.Value;
            if (place == null)
                game.Tap(Finger.Place(thing));
            else
                game.Drag(Finger.Place(thing), Finger.Place(place));
        }
        game.RunUntil(() => !Speech.pIsSpeaking, "a pause");
        game.Run(3);
        Assert.That(Speech.pIsSpeaking);
    }

    /// <summary>
    /// After the first mistake, the question is repeated. The next choice may come before its end. Whoever then goes on without listening
    /// isn't asked after each choice.
    /// </summary>
    [TestCase("Quiz", false)]
    [TestCase("Baskets", false)]
    [TestCase("Baskets", true)]
    public void SoIsOneThatWasCutOffWhileItWasRepeated(string scene, bool isRight)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var manager = Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!;
        Choose(false);
        game.Run(.5f);
        foreach (var isAskedAgain in new[] { true, false })
        {
            Choose(isRight, isSpeaking: true);
            game.RunUntil(() => !Speech.pIsSpeaking, "a pause");
            game.Run(3);
            Assert.That(Speech.pIsSpeaking, Is.EqualTo(isAskedAgain));
        }

        void Choose(bool isRight, bool isSpeaking = false)
        {
            game.RunUntil(() => manager.FindMove(isRight) != null && (isSpeaking || !Speech.pIsSpeaking), "a move");
            Assert.That(Speech.pIsSpeaking, Is.EqualTo(isSpeaking));
            var (thing, place) = manager.FindMove(isRight)!.Value;
            if (place == null)
                game.Tap(Finger.Place(thing));
            else
                game.Drag(Finger.Place(thing), Finger.Place(place));
        }
    }

    /// <summary>Behind a message, a child can neither tap what the hand shows nor do what a voice asks for.</summary>
    [TestCase("Cork", Grade.Preschool)]
    [TestCase("Dice", Grade.First)]
    public void HelpWaitsForTheEndOfADialog(string scene, Grade grade)
    {
        using var game = HeadlessGame.Start(scene, grade: grade);
        game.Run(5);
        GameUtilities.Tell("One moment, please.");
        game.Run(1);
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the question");
        var hand = Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!._HintManager!._AnimObject!;
        for (var end = Clock.Game + 40; Clock.Game < end; game.Run(.2f))
            Assert.That((Speech.pIsSpeaking, hand.IsActive), Is.EqualTo((false, false)));
    }

    /// <summary>
    /// The hand gives the answer away. A child who is new to a game gets it after the question and a pause, others after they have heard the
    /// question twice.
    /// </summary>
    [Test]
    public void TheHandLeavesTimeToThink()
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!;
        var hand = manager._HintManager!._AnimObject!;
        var silence = 0f;
        game.RunUntil(
            () =>
            {
                silence = Speech.pIsSpeaking ? 0 : silence + Clock.Delta;
                return hand.IsActive;
            },
            "the hand for a newcomer"
        );
        Assert.That(silence, Is.GreaterThan(2));
        game.Tap(Finger.Place(manager.FindMove(true)!.Value.What));
        game.RunUntil(() => manager.FindMove(true) != null && !Speech.pIsSpeaking, "the second question");
        game.RunUntil(() => Speech.pIsSpeaking, "the question again");
        Assert.That(hand.IsActive, Is.False);
        game.RunUntil(() => hand.IsActive, "the hand");
    }

    /// <summary>Returns all voice-overs that are played within a certain time.</summary>
    private static List<string> Listen(HeadlessGame game, float seconds)
    {
        var heard = new List<string>();
        var wasSpeaking = false;
        for (var end = Clock.Game + seconds; Clock.Game < end; game.Run(.1f))
        {
            if (Speech.pIsSpeaking && !wasSpeaking)
                heard.Add("");
            wasSpeaking = Speech.pIsSpeaking;
            if (wasSpeaking)
                heard[^1] = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pClipName!;
        }
        return heard;
    }
}
