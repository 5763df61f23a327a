namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.TallyChart.Graphing;

public class GraphTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Graph", Grade.Second);

    /// <summary>A year whose lessons don't have it borrows another year's.</summary>
    [Test]
    public void NobodyIsAskedAnotherGamesQuestions()
    {
        using var game = HeadlessGame.Start("Graph", grade: Grade.First);
        game.RunUntil(
            () => Stage.FindFirst<OrvaloContentManager>()?.pQuestionResponse?.GameSetup?.GameName == "Graph",
            "its own questions"
        );
    }

    [Test]
    public void AFingerDrawsTheBarThatIsAskedFor()
    {
        using var game = HeadlessGame.Start("Graph", grade: Grade.Second);
        var graph = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => graph.FindMove(true) != null, "the first bar");
        Draw("2", .65f);
        Assert.That(graph.m_TallyChart.pAnswerToSubmit, Is.Zero, "another bar");
        Draw("1", .35f);
        Assert.That(graph.m_TallyChart.pAnswerToSubmit, Is.EqualTo(4));

        void Draw(string bar, float height)
        {
            var middle = Finger.Place("Bars/" + bar);
            var size = Stage.Find("Bars/" + bar)!.Rect!.Size.Y;
            game.Drag(middle - new Vector2(0, size * .45f), middle + new Vector2(0, size * (height - .5f)));
        }
    }
}
