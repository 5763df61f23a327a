namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;

public class AsksAgainTests
{
    [Test]
    public void WhoTouchesAQuestionHearsIt([Values("PopUp", "Cork", "Quiz", "Chest", "Tank")] string scene)
    {
        using var game = HeadlessGame.Start(scene);
        game.RunUntil(() => Speech.pIsSpeaking, "the question");
        game.RunUntil(() => !Speech.pIsSpeaking, "its end");
        var question = Stage
            .FindAll<AsksAgain>()
            .Find(one => one.Get<UIWidget>() is not { pVisibleInHierarchy: false });
        game.Tap(Finger.Place(question!.Owner));
        Assert.That(Speech.pIsSpeaking);
    }
}
