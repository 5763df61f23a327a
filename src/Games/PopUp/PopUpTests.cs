namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using ZVQMiniGames;
using ZVQMiniGames.Popup;

public class PopUpTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "PopUp", Find);

    [Test]
    public void ALevelCanHaveLives()
    {
        using var game = HeadlessGame.Start("PopUp");
        var play = Stage.FindFirst<GameManager>()!;
        play.pGameData!._LevelData[0]._NumLife = 2;
        for (var lives = 2; lives > 0; lives--)
        {
            game.RunUntil(() => Find(false) != null, "a wrong answer");
            Assert.That(Stage.FindFirst<UIGenericDB>(), Is.Null, $"lives left: {lives}");
            game.Tap(Finger.Place(Find(false)!));
            game.Run(2);
        }
        game.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the question whether to try again");
    }

    [Test]
    public void ARightAnswerStaysInSight()
    {
        using var game = HeadlessGame.Start("PopUp");
        var boxes = Stage.FindAll<AnswerBox>();
        bool IsThere() => boxes.Exists(box => box.pIsSeen && box.pAnswer!.IsCorrectAnswer);
        game.RunUntil(IsThere, "a right answer");
        for (var end = Clock.Game + 60; Clock.Game < end; Stage.Tick())
            Assert.That(IsThere);
    }

    /// <summary>The next question begins while the cards of the last one are still sinking.</summary>
    [Test]
    public void ACardInSightKeepsItsPicture()
    {
        using var game = HeadlessGame.Start("PopUp");
        game.RunUntil(() => Find(true) != null, "a right answer");
        var boxes = Stage.FindAll<AnswerBox>();
        for (var question = 0; question < 8; question++)
        {
            foreach (var box in boxes.Where(box => box.pIsSeen))
            {
                box.MoveToHidePosition();
                box.Activate();
            }
            var shown = new Answer?[boxes.Count];
            for (var end = Clock.Game + 7; Clock.Game < end; Stage.Tick())
                foreach (var (i, box) in boxes.Index())
                {
                    var answer = box.pIsSeen ? box.pAnswer : null;
                    Assert.That(shown[i] == null || answer == null || answer == shown[i]);
                    shown[i] = answer;
                }
        }
    }

    [Test]
    public void TheFriendIsTappedLikeItsCard()
    {
        using var game = HeadlessGame.Start("PopUp");
        game.RunUntil(() => Find(true) != null, "a right answer");
        var card = Find(true)!;
        game.Tap(Finger.Place(card) + new Vector2(0, 120));
        Assert.That(card.Get<UIWidget>()!.pState, Is.EqualTo(WidgetState.NOT_INTERACTIVE), "it counts");
    }

    /// <summary>
    /// Children learn the order of the days before they can read their names. The first day doesn't wait until the question has been asked.
    /// </summary>
    [Test]
    public void EachDayIsNamedBeforeTheNextAppears()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: Grade.Kindergarten);
        game.RunUntil(() => UserProductMap.pProductMapData != null, "the lessons");
        OrvaloContentManager.pSelectedGame = UserProductMap
            .pProductMapData!.All()
            .First(node => node.GameName == "PopUp" && node.Skill![0].Id == "K.MS.2");
        ResourceManager.LoadLevel("PopUp");
        game.RunUntil(() => FindSeen().Count > 0, "the first day");
        Assert.That(Speech.pIsSpeaking && !Speech.IsSaying(FindSeen()[0].pAnswer.GetChosenName()), "the question");
        game.RunUntil(() => !Speech.pIsSpeaking, "its end");
        game.Run(.5f);
        Assert.That(Speech.pIsSpeaking, Is.False, "the first name isn't part of the question");
        var named = new HashSet<AnswerBox>();
        game.RunUntil(
            () =>
            {
                named.UnionWith(FindSeen().Where(box => Speech.IsSaying(box.pAnswer.GetChosenName())));
                Assert.That(FindSeen().Except(named).Count(), Is.LessThan(2));
                return named.Count == 3;
            },
            "three names"
        );

        static List<AnswerBox> FindSeen() => Stage.FindAll<AnswerBox>().FindAll(box => box.pIsSeen);
    }

    private static SceneObject? Find(bool right) =>
        Stage
            .FindAll<AnswerBox>()
            .Find(box =>
                box._AnswerArea.pInteractableInHierarchy
                && box.pAnswerState == AnswerBox.AnswerState.REVEALED
                && box.pAnswer?.IsCorrectAnswer == right
            )
            ?._AnswerArea.Owner;
}
