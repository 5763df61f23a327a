namespace DEZidaz;

using ZVQMiniGames;

/// <summary>What a grown-up reads when a game's questions don't come or its result can't be kept: the same in every game, so it stands once.</summary>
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
