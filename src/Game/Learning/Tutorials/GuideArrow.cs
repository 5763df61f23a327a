namespace ZVQMiniGames;

/// <summary>
/// Button that skips the tutorial of a game, for children who know it already. It is only visible while the tutorial runs.
/// </summary>
public class GuideArrow : UI
{
    public UIWidget _Arrow;

    private MiniGameManager? mGame;

    [Living]
    private TutorialManager? Guide => mGame.OrNull()?._TutorialManager.OrNull();

    protected override void Start()
    {
        base.Start();
        mGame = Stage.FindFirst<MiniGameManager>();
    }

    protected override void Update()
    {
        base.Update();
        _Arrow.pVisible = Guide is { pIsTutorialPaused: false };
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _Arrow)
            Guide?.Exit();
    }
}
