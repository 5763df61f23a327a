namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.PresentFinder.Pet;

public class PresentTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Present");

    /// <summary>Taps are ignored while the mouse speaks; after that the next pet can be tapped.</summary>
    [Test]
    public void OnePetIsAskedAfterTheOther()
    {
        using var game = HeadlessGame.Start("Present");
        var meadow = Stage.FindFirst<UIMain>()!;
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.FindMove(true) != null, "the child's turn");
        foreach (var pet in new[] { 5, 6, 9 })
            game.Tap(Finger.Place(meadow.pPets[pet].Owner));
        Assert.That(meadow.pPets.Where(pet => pet.mClicked).Select(pet => pet.petId), Is.EqualTo([5]));
        game.Run(1);
        var wrong = meadow.pPets.First(pet => !pet.mClicked && !meadow.Follows(pet));
        game.Tap(Finger.Place(wrong.Owner));
        game.RunUntil(() => !meadow.blockSquares, "the same way again");
        Assert.That((meadow.mLastProcessedPet!.petId, wrong.mClicked), Is.EqualTo((5, true)));
    }

    /// <summary>After four mistakes the game asks a pet itself, which only brings the child nearer to the present.</summary>
    [Test]
    public void WhoFindsThePresentAfterHelpIsPraised()
    {
        using var game = HeadlessGame.Start("Present");
        var manager = Stage.FindFirst<GameManager>()!;
        var meadow = manager._UIMain;
        do
        {
            game.RunUntil(() => manager.FindMove(true) != null, "the child's turn");
            meadow.Begin();
            manager.pQuestion!.Answers!.ForEach(answer => answer.IsCorrectAnswer = false);
            game.Tap(Finger.Place(meadow.pPets[1].Owner));
        } while (meadow.petWithPresent != 11);
        foreach (var pet in new[] { 0, 4, 8, 2, 6 })
        {
            game.RunUntil(() => !meadow.blockSquares, "the next pet");
            game.Tap(Finger.Place(meadow.pPets[pet].Owner));
        }
        game.RunUntil(() => meadow.mLastProcessedPet!.petId == 3 && !meadow.blockSquares, "the step of the game");
        game.Tap(Finger.Place(meadow.pPets[11].Owner));
        game.RunUntil(() => Speech.IsSaying(manager._CorrectVO._Clips), "the praise");
    }

    [TestCase(5, 0, Direction.Left)]
    [TestCase(0, 11, Direction.Right)]
    [TestCase(6, 2, Direction.Up)]
    [TestCase(1, 9, Direction.Down)]
    public void TheMouseNamesTheSideFirst(int from, int to, Direction way)
    {
        using (Assert.EnterMultipleScope())
        {
            Assert.That(PetGrid.Find(from, to), Is.EqualTo(way));
            Assert.That(PetGrid.Follows(way, from, to));
            Assert.That(PetGrid.Follows(way, from, from), Is.False);
        }
    }
}
