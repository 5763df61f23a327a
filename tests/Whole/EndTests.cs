namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Currency;
using ZVQMiniGames;
using ZVQMiniGames.EduNinja;
using ZVQMiniGames.LaneCross;
using ZVQMiniGames.LaneCross.OneToOne;
using ZVQMiniGames.Popup;
using ZVQMiniGames.Recognition.Letters;

/// <summary>Checks that games which clear the stage after each question end with a full one.</summary>
public class EndTests
{
    /// <summary>For each scene, counts what can be seen of the child's work.</summary>
    private static readonly Dictionary<string, Func<int>> Work = new()
    {
        ["Balloons"] = () => Stage.FindAll<AnswerWidget>().Count(balloon => balloon.pVisible),
        ["Bee"] = () => Stage.FindAll<AnswerObject>().Count(flower => flower.pIsVisible),
        ["PopUp"] = () => Stage.FindAll<AnswerBox>().Count(box => box.pAnswerState == AnswerBox.AnswerState.REVEALED),
        ["Ships"] = () => Stage.FindAll<Ship>().Count,
        ["Slice"] = () => Stage.FindAll<SliceableObject>().Count(lantern => lantern.pIsRight),
        ["Stars"] = () => Stage.FindAll<RawImage>().Count(picture => picture.Name == "Awake"),
    };

    private static IEnumerable<string> Scenes => Work.Keys;

    [TestCaseSource(nameof(Scenes))]
    public void TheRewardComesToAFullStage(string scene)
    {
        var answer = GamePlayer.FindAll()[scene];
        using var game = HeadlessGame.Start(scene, grade: scene == "Slice" ? Grade.First : Grade.Preschool);
        while (Stage.FindFirst<UIRewardsDBZVQ>() is not { pVisible: true })
        {
            game.Run(GamePlayer.Pause);
            answer(game, true);
        }
        Assert.That(Work[scene](), Is.GreaterThan(1));
        var card = Stage.FindFirst<UIGameHUD>()!._HUDItems._QuestionGroup!;
        Assert.That(card.pVisible, Is.False, "the last question doesn't fit all of it");
    }

    /// <summary>The last answer is admired for up to 12 seconds. Who left in the meantime would lose the whole game.</summary>
    [TestCase("Books")]
    [TestCase("Chest")]
    [TestCase("Memory")]
    [TestCase("Stars")]
    [TestCase("Trace")]
    public void TheButtonsRestAfterTheLastAnswer(string scene)
    {
        var answer = GamePlayer.FindAll()[scene];
        using var game = HeadlessGame.Start(scene);
        var buttons = Stage.FindFirst<UIGameHUD>()!;
        var active = 0f;
        while (Stage.FindFirst<UIRewardsDBZVQ>() is not { pVisible: true })
        {
            game.Run(.1f);
            if (answer(game, true))
                active = 0;
            else if (buttons.pInteractableInHierarchy)
                active += .1f;
        }
        Assert.That(active, Is.LessThan(1));
    }

    /// <summary>A window that is closed during the last praise costs nothing: the next visit brings the reward, once.</summary>
    [TestCase("Days", Grade.Kindergarten)]
    [TestCase("Memory", Grade.Preschool)]
    public void WhoClosesTheGameDuringThePraiseIsRewardedOnTheNextVisit(string scene, Grade grade)
    {
        var answer = GamePlayer.FindAll()[scene];
        var folder = Directory.CreateTempSubdirectory("praised").FullName;
        using (var game = HeadlessGame.Start(scene, folder, grade: grade))
        {
            var manager = Stage.FindFirst<MiniGameManager>()!;
            for (var isAnswered = false; !isAnswered || manager._UIGameHUD!.pInteractableInHierarchy; )
            {
                game.Run(.2f);
                isAnswered = answer(game, true) && manager._ContentManager.pIsLastQuestion || isAnswered;
            }
            Assert.That(Stage.FindFirst<UIRewardsDBZVQ>(), Is.Null, "the praise isn't over yet");
            Stage.Quit();
            game.Run(15);
        }
        using var next = HeadlessGame.Start("MainMenuZVQ", folder, grade: grade);
        next.RunUntil(() => Money.pGameCurrency > 0 && Count() > 0, "the reward");
        Assert.That((Money.pGameCurrency, Count()), Is.EqualTo((10, 1)));

        int Count() =>
            AchievementManager.GetAchievementProgress(AchievementNameIDMapConfig.pInstance?.GetAchievement(scene) ?? 0);
    }
}
