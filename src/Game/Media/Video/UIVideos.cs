/*
 * Shows films by category and plays the chosen one in a player that is loaded for the first film
 * and then reused. Start requests the list of films; when it arrives, the films are grouped by
 * category, the tabs and the film menu are filled, and the usage timer starts. A selected tab
 * changes mDefaultSelectedCategory and rebuilds the film menu, while a selected film passes its
 * address on to the player. The end of a film hides the player again. The back button logs the
 * time of use and destroys the player and the screen.
 */
namespace DEZidaz.Video;

/// <summary>Screen of the open-air cinema: lists the films of a category, and plays them on top of the list.</summary>
[Needs(typeof(AchievementListener))]
public class UIVideos : UI
{
    private const string Event = "MyVideos";
    /// <summary>
    /// Means that no category has been chosen yet, so it must not occur as an ID in the data.
    /// </summary>
    private const int None = -1;

    /// <summary>Tutorial for the first visit; null once the child has seen it.</summary>
    public TutorialManager? _TutorialManager;
    public UIMenu _VideoTabMenu;
    public UIMenu _VideosMenu;

    /// <summary>Path of the player's template: archive, folder and asset.</summary>
    public string _VideoPlayerPath = "";
    public FilmMode _VideoRenderMode = FilmMode.Texture;
    public AudioSequencer _HelpVo;
    public AudioSequencer _ShortIntroVo;

    /// <summary>Path of the list of films, with a placeholder for the school year.</summary>
    public string m_VideoDataFilePath = "";

    /// <summary>
    /// Films by category ID, in the order of the list. InitVideoUI rebuilds it; CreateVideosMenu
    /// reads it.
    /// </summary>
    private readonly Dictionary<int, List<VideoInfo>> mCategorisedVideoInfo = [];
    private MyVideoData? mVideosData;
    /// <summary>
    /// Starts as the category of the first film in the list, then follows the tab that was selected
    /// last.
    /// </summary>
    private int mDefaultSelectedCategory = None;
    /// <summary>
    /// Null until the first film has been chosen; kept afterwards, so that later films need no
    /// loading of the template.
    /// </summary>
    private SceneObject? mVideoPlayer;
    /// <summary>
    /// Set together with mUIVideocontroller when the player arrives, so neither may be used while
    /// mVideoPlayer is null.
    /// </summary>
    private VideoController mVideoController;
    private UIVideoController mUIVideocontroller;
    /// <summary>
    /// Stays null if the list of films could not be loaded; OnExit then reports -1.
    /// </summary>
    private TimerHandler? mMyVideoUsageTimer;

    protected override void Start()
    {
        base.Start();
        LoadVideoData();
        PlayIntroVo();
        // These events belong to the class UIAchievements and not to an instance, so without the
        // removal in OnDestroy they would go on calling a destroyed screen.
        UIAchievements.OnUIOpen += OnAchievementUIOpened;
        UIAchievements.OnUIClose += OnAchievementUIClosed;
    }

    protected override void OnDestroy()
    {
        UIAchievements.OnUIOpen -= OnAchievementUIOpened;
        UIAchievements.OnUIClose -= OnAchievementUIClosed;
        base.OnDestroy();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Map.pLaunchMyVideos = false;
        SoundChannel.StopPool(Speech.Pool);
    }

    /// <summary>
    /// Rebuilds the films whenever the screen appears, for example after the achievements have
    /// closed. Before the list has arrived the dictionary is empty, and the menu is merely cleared.
    /// </summary>
    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            CreateVideosMenu();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            OnExit();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null)
            return;
        // The type of pData tells what was selected: CreateVideosMenu gives films a list of
        // addresses, CreateCategoryMenu gives tabs an integer ID.
        if (fromUI == _VideosMenu && widget.pData is List<string> urls)
        {
            AnalyticAgent.LogEvent(Event, new Dictionary<string, object> { ["VideoPlayed"] = widget.pText });
            // Comes before the loading, so that the voices stop at the tap and not when the player
            // arrives.
            EndTutorial();
            LoadVideoPlayer(urls);
        }
        else if (fromUI == _VideoTabMenu && widget.pData is int category)
        {
            mDefaultSelectedCategory = category;
            CreateVideosMenu();
        }
    }

    public void OnHelp() => _HelpVo.Play(Owner);

    private void PlayIntroVo()
    {
        if (_TutorialManager == null || _TutorialManager.TutorialComplete())
            _ShortIntroVo.Play(null);
        else
            _TutorialManager.PlayTutorial();
    }

    private void OnAchievementUIOpened() => pVisible = false;

    private void OnAchievementUIClosed() => pVisible = true;

    private void LoadVideoData()
    {
        // Writes the grade into the field itself. The placeholder is gone afterwards, so a second
        // call would keep the first grade.
        m_VideoDataFilePath = string.Format(m_VideoDataFilePath, ProductSettingsZVQ.pGrade);
        ResourceManager.Load(m_VideoDataFilePath, Loaded<string>.Then(this, VideoDataEventHandler));
    }

    private void VideoDataEventHandler(string? text)
    {
        if (text == null)
        {
            ZVDebug.LogError("Error loading url " + m_VideoDataFilePath);
            return;
        }
        mVideosData = JsonRecords.Read(text, typeof(MyVideoData)) as MyVideoData;
        InitVideoUI();
    }

    private void InitVideoUI()
    {
        mCategorisedVideoInfo.Clear();
        foreach (var video in mVideosData?.VideosInfo ?? [])
        {
            if (!mCategorisedVideoInfo.TryGetValue(video.CategoryId, out var videos))
                mCategorisedVideoInfo[video.CategoryId] = videos = [];
            videos.Add(video);
        }
        // Has to run before CreateVideosMenu, because it chooses the category whose films are
        // listed there.
        CreateCategoryMenu();
        CreateVideosMenu();
        mMyVideoUsageTimer = new TimerHandler();
        mMyVideoUsageTimer.Start();
        SetExclusive();
    }

    private void CreateCategoryMenu()
    {
        // Tabs come from the films, so a category without films gets none. Films of the categories
        // 3, 1, 3 give the tabs 3 and 1, and the screen opens with the two films of 3.
        foreach (var id in (mVideosData?.VideosInfo ?? []).Select(video => video.CategoryId).Distinct())
        {
            if (mDefaultSelectedCategory == None)
                mDefaultSelectedCategory = id;
            if (mVideosData!.GetCategory(id) is not { } category)
                continue;
            var tab = _VideoTabMenu.AddWidget(category.Name);
            tab.pText = category.Name;
            tab.pData = id;
            Load(tab, ResourceManager.ParseURL(category.IconUrl), ResourceManager.ParseURL(category.RolloverVo));
            if (id == mDefaultSelectedCategory && tab is UIToggleButton toggle)
                toggle.pChecked = true;
        }
    }

    private void CreateVideosMenu()
    {
        _VideosMenu.ClearChildren();
        // A category that is not in the dictionary, such as None, leaves the menu empty.
        foreach (var video in mCategorisedVideoInfo.GetValueOrDefault(mDefaultSelectedCategory) ?? [])
        {
            var item = _VideosMenu.AddWidget(video.Title);
            item.pText = video.Title;
            // One address in a list, because the controller's Init takes a playlist.
            item.pData = new List<string> { video.pVideoUrl };
            Load(item, video.IconUrl, video.RolloverVo);
        }
    }

    /// <summary>Ends the tutorial and all voice-overs, so that nobody speaks during the film.</summary>
    private void EndTutorial()
    {
        SoundChannel.StopPool(Speech.Pool);
        if (_TutorialManager != null)
            _TutorialManager.Exit();
    }

    private static void Load(UIWidget widget, string icon, string voice) =>
        new UrlItemData(icon, voice) { _Widget = widget }.LoadResource();

    /// <summary>
    /// The addresses travel as user data, so that a new player and a reused one both end in
    /// OnObjectLoaded.
    /// </summary>
    private void LoadVideoPlayer(List<string> urls)
    {
        if (mVideoPlayer != null)
            OnObjectLoaded(mVideoPlayer, urls);
        else
            ObjectTemplateLoader.Load(_VideoPlayerPath, OnObjectLoaded, true, urls);
    }

    private void OnObjectLoaded(SceneObject? player, object? urls)
    {
        // Loading can end after the screen has been left, hence the check of the screen as well as
        // of the player.
        if (player == null || this == null)
            return;
        // Done for the first film only, so that OnVideoEnded is handed over once however many
        // films follow.
        if (mVideoPlayer == null)
        {
            mVideoPlayer = player;
            mUIVideocontroller = UIVideoController.Of(player, OnVideoEnded);
            mVideoController = mUIVideocontroller._VideoController;
        }
        // Also sets the speed back to 1, so that a speed chosen for the previous film does not
        // carry over to this one.
        mVideoController.Stop();
        mVideoController.Init(_VideoRenderMode, urls as List<string>);
        mUIVideocontroller.pVisible = true;
        // Mutes the music until OnVideoEnded sets it back to 1.
        SoundChannel.SetVolumeForPool(0, SoundChannel.MusicPool);
    }

    /// <summary>Called when a film has ended or been closed.</summary>
    private void OnVideoEnded(FilmPlayer player)
    {
        // Otherwise a finger that is still on the progress bar would end the film again, which would count each time.
        mVideoController.Stop();
        Owner.Send("SetAchievement", AchievementManagerZVQ.Video);
        SoundChannel.SetVolumeForPool(1, SoundChannel.MusicPool);
        mUIVideocontroller.pVisible = false;
        _VideosMenu.pSelectedWidget = null;
    }

    private void OnExit()
    {
        AnalyticAgent.LogEvent(
            Event,
            new Dictionary<string, object> { ["UsageDuration"] = $"{mMyVideoUsageTimer?.ElapsedTime ?? -1}" }
        );
        RemoveExclusive();
        if (mVideoPlayer != null)
            Destroy(mVideoPlayer);
        DestroyNow(Owner);
    }
}
