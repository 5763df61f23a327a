namespace Zidaz.Tests;

using DEZidaz;

public class ProfileQuizTests
{
    [Test]
    public void AChildIsAskedOnceWhatItLikes()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserProfile.pProfileData != null && !ResourceManager.pLevelLoadingScreen, "the child");
        Open(game);
        game.RunUntil(() => Stage.Find("Answer1111") is { } card && card.Get<UIWidget>()!.pTexture != null, "the pictures");
        game.Run(.5f);
        Shots.Save("quiz");
        game.Tap("PfUIQuiz/Answers/Row/Answer1112");
        game.Tap("PfUIQuiz/Answers/Row/Answer1111");
        Shots.Save("quiz-chosen");
        game.Tap("PfUIQuiz/Go");
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("quiz-food")), "the next question, though the answer was still being named");
        game.Tap("PfUIQuiz/Answers/Row/Answer1124");
        game.Tap("PfUIQuiz/Go");
        game.RunUntil(() => Stage.FindFirst<UIQuiz>() == null, "the end");
        Assert.That((UserProfile.pProfileData!.FindQuestionAnswer(111)?.AnswerID, UserProfile.pProfileData.FindQuestionAnswer(112)?.AnswerID), Is.EqualTo((1111, 1124)));

        Open(game);
        game.RunUntil(() => Stage.FindFirst<UIQuiz>() == null, "the end without a question");
    }

    private static void Open(HeadlessGame game)
    {
        Library.Load<Template>("PfUIQuiz")!.Copy().Name = "PfUIQuiz";
        game.Run(.1f);
    }
}
