/*
 * Plays the profile quiz in a headless game, by taps on named widgets, and checks what is spoken,
 * shown and stored. Open puts the quiz on the stage once a profile is loaded, and RunUntil then
 * advances the game until a condition holds. The first test goes on to the places where QuizObject
 * shows the answers, and the last one compares with the server's copy of the profile.
 */
namespace Zidaz.Tests;

using DEZidaz;

public class ProfileQuizTests
{
    [Test]
    public void AChildIsAskedOnceWhatItLikes()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // The profile has to be there before the quiz opens, because UiQuiz ends at once without
        // one.
        game.RunUntil(() => UserProfile.pProfileData != null && !ResourceManager.pLevelLoadingScreen, "the child");
        Open(game);
        game.RunUntil(
            () => Stage.Find("Answer1111") is { } card && card.Get<UIWidget>()!.pTexture != null,
            "the pictures"
        );
        game.Run(.5f);
        Shots.Save("quiz");
        // Taps that hit no picture, spread over more than two seconds, have to bring out the hint.
        for (var tap = 0; tap < 4; tap++)
        {
            game.Tap(new Vector2(130, 300));
            game.Run(.6f);
        }
        Assert.That(
            Stage.FindFirst<ZVQMiniGames.HintManager>()!._AnimObject,
            Has.Property("IsActive").True,
            "a hand for whoever taps beside the pictures"
        );
        Shots.Save("quiz-hand");
        // The second tap replaces the first choice, so 1111 is what Go stores for question 111.
        game.Tap("PfUIQuiz/Answers/Row/Answer1112");
        game.Tap("PfUIQuiz/Answers/Row/Answer1111");
        Shots.Save("quiz-chosen");
        game.Tap("PfUIQuiz/Go");
        game.RunUntil(
            () => Speech.IsSaying(Library.Load<SoundClip>("quiz-food")),
            "the next question, though the answer was still being named"
        );
        game.RunUntil(
            () => Stage.Find("PfUIQuiz/Listen")!.Get<UIAnim2D>()!.mIsPlaying,
            "waves out of the loudspeaker that asks it"
        );
        game.Tap("PfUIQuiz/Answers/Row/Answer1124");
        game.Tap("PfUIQuiz/Go");
        game.RunUntil(() => Stage.FindFirst<UiQuiz>() == null, "the end");
        Assert.That(UserProfile.pProfileData!.FindQuestionAnswer(111)?.AnswerID, Is.EqualTo(1111));
        Assert.That(UserProfile.pProfileData.FindQuestionAnswer(112)?.AnswerID, Is.EqualTo(1124));

        // Both questions now have an answer in the profile, so the quiz has to close without a
        // tap.
        Open(game);
        game.RunUntil(() => Stage.FindFirst<UiQuiz>() == null, "the end without a question");

        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(
            () => IsAt("cat", "PicnicAnimal") && IsAt("cake", "PicnicFood"),
            "the picnic with the cat and the cake"
        );
        var frame = new SceneObject("Frame").Add<MeshRenderer>();
        frame.SharedMaterials = [new Material(Shader.Find("Self-Illumin/Diffuse")!)];
        var poster = frame.Owner.Add<QuizObject>();
        poster._QuizDataConfig = Library.Load<QuizDataConfig>("QuizDataConfig")!;
        // Both entries paint the same frame. The child chose 1111 and 1124, so the first entry,
        // which accepts 1112, stays out and the second one paints the cake.
        poster._ObjectData =
        [
            new()
            {
                _QuestionID = 111,
                _AnswerID = [1112],
                _Renderers = [frame],
            },
            new()
            {
                _QuestionID = 112,
                _AnswerID = [1124],
                _Renderers = [frame],
            },
        ];
        game.RunUntil(() => frame.Materials[0].MainTexture?.Name == "cake", "the picture of the cake alone");
    }

    [Test]
    public void WhoTapsDuringTheWelcomeHearsTheQuestion()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserProfile.pProfileData != null && !ResourceManager.pLevelLoadingScreen, "the child");
        Open(game);
        // Neither name may drop the question that the interrupted welcome would have led to.
        game.Tap("PfUIQuiz/Answers/Row/Answer1112");
        game.Tap("PfUIQuiz/Answers/Row/Answer1111");
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("quiz-animal")), "the question");
    }

    [Test]
    public void AnAnswerThatIsLostOnItsWayGoesOutAgain()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserProfile.pProfileData != null && !ResourceManager.pLevelLoadingScreen, "the child");
        Open(game);
        game.Tap("PfUIQuiz/Answers/Row/Answer1112");
        // The server is gone before Go, so the first attempt to send fails. It is back before the
        // six seconds in which the retry has to get through.
        game.StopServer();
        game.Tap("PfUIQuiz/Go");
        game.RestartServer();
        game.Run(6);
        // Dropping the local profile makes Init load it again. Otherwise the check would find the
        // answer that was stored locally.
        UserProfile.pProfileData = null;
        UserProfile.Init();
        game.RunUntil(() => UserProfile.pProfileData != null, "what the server knows");
        Assert.That(UserProfile.pProfileData!.FindQuestionAnswer(111)?.AnswerID, Is.EqualTo(1112));
    }

    /// <summary>
    /// Exact equality is enough, since QuizObject assigns the marker's position to the model
    /// unchanged.
    /// </summary>
    private static bool IsAt(string thing, string marker) =>
        Stage.Find(thing) is { } copy
        && Stage.Find(marker) is { } place
        && copy.Transform.Position == place.Transform.Position;

    private static void Open(HeadlessGame game)
    {
        // The taps find their widgets by paths that begin with this name.
        Library.Load<Template>("PfUIQuiz")!.Copy().Name = "PfUIQuiz";
        game.Run(.1f);
    }
}
