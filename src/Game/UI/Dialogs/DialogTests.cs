namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Answers to dialogs, even if the owner is gone or a callback fails.</summary>
public class DialogTests
{
    [TestCase("BtnOK", false, ExpectedResult = "told")]
    [TestCase("BtnYes", false, ExpectedResult = "yes")]
    [TestCase("BtnNo", false, ExpectedResult = "no")]
    [TestCase("BtnOK", true, ExpectedResult = "")]
    [TestCase("BtnYes", true, ExpectedResult = "")]
    public string WhoIsStillThereHearsTheAnswer(string button, bool isGone)
    {
        Stage.Reset();
        var owner = new SceneObject("Owner").Add<Asker>();
        var heard = "";
        var dialog =
            button == "BtnOK"
                ? GameUtilities.Tell(owner, "The boat is full.", () => heard += "told")
                : GameUtilities.Ask(owner, "Shall the rabbit hop?", () => heard += "yes", () => heard += "no");
        Finger.Ticks(20);
        if (isGone)
            StageObject.Destroy(owner.Owner);
        Finger.Tap(button);
        Assert.That(dialog == null, "one answer is enough");
        return heard;
    }

    [Test]
    public void ADialogClosesEvenIfWhatFollowsFails()
    {
        Stage.Reset();
        var owner = new SceneObject("Owner").Add<Asker>();
        var dialog = GameUtilities.Tell(owner, "Oh", () => throw new InvalidOperationException("nothing follows"));
        Finger.Ticks(20);
        Finger.Tap("BtnOK");
        Assert.That(dialog == null);
    }

    [Test]
    public void WhoCantReadHearsTheQuestionAgain()
    {
        using var game = HeadlessGame.Start("Stickers");
        var question = Library.Load<SoundClip>("idle-1");
        var dialog = GameUtilities.Ask(
            new SceneObject("Owner").Add<Asker>(),
            "A clean page?",
            () => { },
            voice: question
        );
        game.Run(1);
        Assert.That(Speech.pIsSpeaking);
        dialog!.SetClip(Library.Load<SoundClip>("idle-2"));
        game.Run(14);
        Assert.That(Speech.pIsSpeaking, Is.False);
        game.RunUntil(() => Speech.IsSaying(question), "the question");
        dialog.Destroy();
        game.Run(.1f);
        Assert.That(Speech.pIsSpeaking, Is.False, "nobody asks any more");
    }

    private sealed class Asker : Component;
}
