namespace ZVQMiniGames.VideoInterface;

using DEZidaz.Video;

/// <summary>
/// Manager of the film game: for each question the child watches one or more films. The question is answered once the last one has ended.
/// </summary>
public class GameManager : MiniGameManager
{
    private const string Film = "Video";

    public VideoController _VideoController;
    public UIVideoController _UIVideoController;

    private readonly List<string> mVideoURLs = [];
    private bool mHasBegun;

    protected override void Start()
    {
        base.Start();
        _VideoController.OnEndPointReached += OnVideoCompleted;
        _VideoController.OnErrorReceived += OnVideoFailed;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _VideoController.OnEndPointReached -= OnVideoCompleted;
        _VideoController.OnErrorReceived -= OnVideoFailed;
    }

    /// <summary>Only the first prompt starts the films, so that a child that repeats it doesn't lose its place.</summary>
    public override void OnPromptDone(bool inCompleted)
    {
        base.OnPromptDone(inCompleted);
        if (mHasBegun)
            return;
        mHasBegun = true;
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        if (BeginQuestion() is not { } question)
            return;
        mVideoURLs.AddRange(
            (question.Parts ?? [])
                .Where(part => part.AssetSubType == Film && !string.IsNullOrEmpty(part.Url))
                .Select(part => OrvaloContentManager.GetContentURL(part.Url!))
        );
        if (mVideoURLs.Count == 0)
        {
            Finish();
            return;
        }
        _VideoController.pVideoClipIndex = 0;
        _VideoController.Init(FilmMode.Texture, [.. mVideoURLs]);
        _UIVideoController.pState = WidgetState.INTERACTIVE;
    }

    private void OnVideoCompleted(FilmPlayer player)
    {
        if (mVideoURLs.Count == 0)
            return;
        if (player.Address == mVideoURLs[^1])
            Finish();
        else
            _VideoController.PlayNextClip();
    }

    /// <summary>Skips a film that fails to load, so that nobody gets stuck.</summary>
    private void OnVideoFailed(FilmPlayer player, string message)
    {
        ZVDebug.LogError(message);
        OnVideoCompleted(player);
    }

    private void Finish()
    {
        // A film leaves nothing to look at.
        mIsAdmired = true;
        mVideoURLs.Clear();
        SetAnswer(mQuestion, null, null, true);
        SetupQuestions();
    }
}
