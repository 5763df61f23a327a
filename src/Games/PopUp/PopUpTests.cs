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
    public void OlderChildrenHaveLives() => GamePlayer.Play(Play.Wrong, "PopUp", Find, Grade.First);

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

    [Test]
    public void TheFriendIsTappedLikeItsCard()
    {
        using var game = HeadlessGame.Start("PopUp");
        game.RunUntil(() => Find(true) != null, "a right answer");
        var card = Find(true)!;
        game.Tap(Finger.Place(card) + new Vector2(0, 120));
        Assert.That(card.Get<UIWidget>()!.pState, Is.EqualTo(WidgetState.NOT_INTERACTIVE), "it counts");
    }

    /// <summary>Children learn the order of the days before they can read their names.</summary>
    [Test]
    public void EachDayIsNamedAsItAppears()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: Grade.Kindergarten);
        game.RunUntil(() => UserProductMap.pProductMapData != null, "the lessons");
        OrvaloContentManager.pSelectedGame = UserProductMap
            .pProductMapData!.All()
            .First(node => node.GameName == "PopUp" && node.Skill![0].Id == "K.MS.2");
        ResourceManager.LoadLevel("PopUp");
        var seen = new HashSet<AnswerBox>();
        game.RunUntil(
            () =>
            {
                foreach (var box in Stage.FindAll<AnswerBox>())
                    if (box.pAnswerState == AnswerBox.AnswerState.PRE_REVEAL && seen.Add(box))
                        Assert.That(Speech.IsSaying(box.pAnswer.GetChosenName()), box.pAnswer!.Name);
                return seen.Count == 3;
            },
            "three days"
        );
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
