namespace DEZidaz;

using ZVQMiniGames;

/// <summary>
/// Passes the error messages that all games share to the managers in the scene: for missing questions, and for results that can't be saved.
/// </summary>
public class GameWords : Component
{
    public LocaleString _QuestionErrorText;
    public LocaleString _SetResultErrorText;

    protected override void Start()
    {
        foreach (var content in Stage.FindAll<OrvaloContentManager>())
            content._QuestionErrorText = _QuestionErrorText;
        foreach (var game in Stage.FindAll<MiniGameManager>())
            game._SetResultErrorText = _SetResultErrorText;
    }
}
