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
}
