namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.SoundBox.Alphabet;

public class AlphabetSoundBoxTests
{
    private const string EarlyLetters = "m a t s p c o n h";

    [TestCase(EarlyLetters, 5)]
    [TestCase("a-z", 8)]
    public void ARoundBeginsWithFewLettersAndNeverShowsAlikes(string level, int questions)
    {
        var round = new LetterRound(level, questions, "3 3 4 4 6");
        var asked = round.ChooseQuestions();
        Assert.That(asked, Is.Unique.And.Length.EqualTo(questions));
        for (var question = 0; question < questions; question++)
        {
            var tiles = round.ChooseTiles(asked[question], question);
            Assert.That(
                tiles,
                Is.Unique.And.Contains(asked[question])
                    .And.Length.EqualTo(
                        question < 2 ? 3
                        : question < 4 ? 4
                        : 6
                    )
            );
            foreach (var pair in new[] { "BD", "PQ", "MN", "PT" })
                Assert.That(tiles.Count(pair.Contains), Is.LessThan(2));
            if (level == EarlyLetters)
                Assert.That(tiles, Is.SubsetOf(EarlyLetters.ToUpperInvariant()));
        }
    }

    [Test]
    public void ThoseWhoKnowThemFindALetterAmongAll() =>
        Assert.That(new LetterRound("a-z", 8, "6 26").ChooseTiles('D', 7), Is.EqualTo("ABCDEFGHIJKLMNOPQRSTUVWXYZ"));

    [Test]
    public void AlwaysEnds([Values] Play way) =>
        GamePlayer.Play(way, "AlphabetSoundBox", isRight =>
            Stage.FindFirst<UIMain>() is { } main
                ? main
                    ._Menu.pChildWidgets.Find(tile => (LettersMenu.LetterOf(tile) == main.pAskedLetter) == isRight)
                    ?.Owner
                : null
        );

    [Test]
    public void AnAnswerCountsOnceTheLetterWasNamedAndTheWayOutIsOpen()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox");
        var main = Stage.FindFirst<UIMain>()!;
        game.Tap("BtnHelp");
        Ask(game, main, 0, wrong: 1);
        Ask(game, main, 1, wrong: 3);
        game.Run(.3f);
        game.Tap("BtnHelp");
        Shots.Save("sound-box-help");
        for (var question = 2; question < 5; question++)
            Ask(game, main, question, wrong: question == 3 ? 2 : 0);
        Assert.That(main._UIGameHUD.pInteractableInHierarchy, Is.False, "who left now would lose the star");
        game.RunUntil(
            () => main._UIRewardDB is { Owner.Active: true, pState: WidgetState.INTERACTIVE },
            "the star, which takes taps"
        );
        game.Tap("BtnReplay");
        game.RunUntil(
            () => Stage.FindFirst<UIMain>() is { } again && again != main && !ResourceManager.pLevelLoading,
            "a new round"
        );
        game.Run(.5f);
        game.Tap("BtnBack");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
        Assert.That(
            SoundChannel.pChannelPools.SelectMany(pool => pool.pChannels),
            Has.None.Matches<SoundChannel>(channel => channel?.pClipName == "toy-xylophone"),
            "no tiles twinkle on"
        );
        game.RunUntil(
            () =>
                AchievementManager.GetAchievementProgress(
                    AchievementNameIDMapConfig.pInstance!.GetAchievement("SoundBox")
                ) == 1,
            "a step toward a trophy"
        );
    }

    internal static void Ask(HeadlessGame game, UIMain main, int question, int wrong)
    {
        game.RunUntil(
            () => main.mCurrentQuestionNum == question && main._Menu.FindTile(main.pAskedLetter) != null,
            $"question {question}"
        );
        game.Run(.6f);
        Shots.Save($"sound-box-{question}-asked");
        game.Tap(main._Menu.FindTile(main.pAskedLetter)!.GetScreenPosition());
        game.RunUntil(() => main.pIsAsking, "the letter's name");
        Shots.Save($"sound-box-{question}");
        var others = main._Menu.pChildWidgets.FindAll(tile => LettersMenu.LetterOf(tile) != main.pAskedLetter);
        for (var i = 1; i <= wrong; i++)
        {
            // Rapid repeated taps count as a single mistake.
            for (var tap = 0; tap < 3; tap++)
                game.Tap(others[tap % 2].GetScreenPosition());
            game.RunUntil(() => !Speech.pIsSpeaking, "the reply");
            Shots.Save($"sound-box-{question}-wrong-{i}");
        }
        if (wrong == 3)
            return;
        var right = main._Menu.FindTile(main.pAskedLetter);
        Assert.That(right != null, $"question {question} ended before it was answered");
        game.Tap(right!.GetScreenPosition());
        game.Run(1.5f);
        Shots.Save($"sound-box-{question}-right");
    }
}
