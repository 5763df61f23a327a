/*
 * Plays four scenes through GamePlayer in three ways of finding moves, and photographs the Tank
 * scene while a finger holds a piece. Books and MyName ask their own GameManager, and get null as
 * long as there is none; the other scenes share ChestTests.FindMove.
 */
namespace Zidaz.Tests;
using DEZidaz;
public class ZTrialTests
{
    [Test]
    public void Rows([Values("Chest", "Tank", "Books", "MyName")] string scene, [Values(Grade.Preschool, Grade.Kindergarten, Grade.First, Grade.Second)] Grade grade, [Values] Play way)
    {
        Func<bool, (SceneObject What, SceneObject? Where)?> find = scene switch
        {
            "Books" => right => Stage.FindFirst<ZVQMiniGames.Sequence.Book.GameManager>()?.FindMove(right),
            "MyName" => right => Stage.FindFirst<ZVQMiniGames.Sequence.NameMatch.GameManager>()?.FindMove(right),
            _ => ChestTests.FindMove,
        };
        GamePlayer.Play(way, scene, find, grade, scene != "MyName");
    }

    [Test]
    public void Light([Values(Grade.Preschool, Grade.Second)] Grade grade)
    {
        using var game = HeadlessGame.Start("Tank", grade: grade);
        game.RunUntil(() => ChestTests.FindMove(true) is { Where: not null }, "the bubbles");
        game.Run(3);
        // The finger stays down until the picture is saved, since lifting it earlier would end the
        // state to be shown.
        Finger.Press(Finger.Place(ChestTests.FindMove(true)!.Value.What));
        game.Run(.4f);
        Shots.Save("light-" + grade);
        Finger.Lift();
    }
}
