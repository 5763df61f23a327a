namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;

public class AsksAgainTests
{
    [Test]
    public void WhoTouchesAQuestionHearsIt([Values("PopUp", "Cork", "Quiz", "Chest", "Tank", "Books")] string scene)
    {
        using var game = HeadlessGame.Start(scene);
        game.RunUntil(() => Speech.pIsSpeaking, "the question");
        game.RunUntil(() => !Speech.pIsSpeaking, "its end");
        var question = Stage
            .FindAll<AsksAgain>()
            .Find(one => one.Get<UIWidget>() is not { pVisibleInHierarchy: false });
        game.Tap(Finger.Place(question!.Owner));
        Assert.That(Speech.pIsSpeaking);
    }

    [Test]
    public void WhoTapsTheBulbTwiceHearsItsSentenceToTheEnd()
    {
        using var game = HeadlessGame.Start("Bugs");
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null && !Speech.pIsSpeaking, "the child's turn");
        game.Tap("BtnHelp");
        game.RunUntil(() => Speech.pIsSpeaking, "the help");
        game.Run(.5f);
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pAudioSource!;
        var heard = voice.Time;
        game.Tap("BtnHelp");
        Assert.That(voice.Time, Is.GreaterThan(heard));
    }

    [Test]
    public void WhoAsksWhileItIsComfortedHearsTheQuestionOnce()
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager.FindMove(false) != null, "the cards");
        var question = MiniGameManager.GetPromptVOs(manager.pQuestion!.Parts)[^1];
        game.Tap(Finger.Place(manager.FindMove(false)!.Value.What));
        game.Tap("BtnSpeaker");
        game.RunUntil(() => Speech.IsSaying(question), "the question");
        game.Run(question.Length + .3f);
        Assert.That(Speech.pIsSpeaking, Is.False);
    }

    /// <summary>The next question would cut it off.</summary>
    [Test]
    public void WhoAsksForHelpAfterARightAnswerDoesNotHearItsQuestion([Values("BtnHelp", "BtnSpeaker")] string button)
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the cards");
        var question = MiniGameManager.GetPromptVOs(manager.pQuestion!.Parts)[^1];
        game.Tap(Finger.Place(manager.FindMove(true)!.Value.What));
        game.RunUntil(() => Speech.IsSaying(manager._CorrectVO._Clips), "the praise");
        game.RunUntil(() => !Speech.pIsSpeaking, "its end");
        game.Tap(button);
        Assert.That(Speech.IsSaying(question), Is.False);
    }
}
