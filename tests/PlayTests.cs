namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.SoundBox.Alphabet;

/// <summary>The game from its start, as a family plays it.</summary>
public class PlayTests
{
    [Test]
    public void AFirstStartAsksForTheName()
    {
        using var game = HeadlessGame.Start();
        game.RunUntil(() => Stage.Scene.Name == "LoginGuest" && !DEZidaz.ResourceManager.pLevelLoading, "the login");
        game.Run(3);
        Shots.Save("start-name");
    }

    [Test]
    public void ARoundInTheSoundBox()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox");
        var main = Stage.FindFirst<UIMain>()!;
        for (var question = 0; question < 8; question++)
        {
            game.RunUntil(() => main.pState == WidgetState.INTERACTIVE, $"question {question}");
            Assert.That(main.mCurrentQuestionNum, Is.EqualTo(question));
            // The first one only with help, the second one not at all.
            for (var wrong = 0; wrong < (question == 0 ? 2 : question == 1 ? 3 : 0); wrong++)
            {
                game.Tap(main.pAskedLetter == 'Q' ? "HelpR" : "HelpQ");
                Assert.That(main.pState, Is.EqualTo(WidgetState.DISABLED));
                game.RunUntil(() => main.pState == WidgetState.INTERACTIVE || main.mCurrentQuestionNum > question, "the answer to a wrong letter");
                Shots.Save($"sound-box-wrong-{wrong}");
            }
            if (question != 1) game.Tap("Help" + main.pAskedLetter);
            game.RunUntil(() => main.mCurrentQuestionNum > question, "the praise");
        }
        game.Run(2);
        Shots.Save("sound-box-star");
        game.Tap("BtnNext");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
    }
}
