namespace ZVQMiniGames.SearchMode;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Search: the child moves a telescope over a dark land and taps the hidden things that were asked for.</summary>
public class GameManager : QuestionGame
{
    /// <summary>Times in seconds: for nightfall, and for which the telescope stays at a sticker that was tapped.</summary>
    private const float NightTime = .5f;
    private const float TrackPause = .5f;

    public UiSearchMode _UIMain;
    public Binoculars _Binoculars;

    /// <summary>The darkness, with the telescope in it.</summary>
    public CanvasGroup _MaskPlane;

    /// <summary>Effect where a sticker was found.</summary>
    public Template _ParticleEffect;
    public SoundClip? _GameCompleteSFX;

    /// <summary>Button that skips the tutorial.</summary>
    public UiSkipTutorial _UiSkipTutorial;

    /// <summary>Templates of the lands, and for each land the words for the things that are part of its picture.</summary>
    public string[] _BackgroundTemplates;
    public string[] _BackgroundThings;

    /// <summary>Distance in pixels from which a movement drags the telescope and is no longer a tap.</summary>
    public float _BinocularDragThreshold = 4;

    /// <summary>Percentage of a sticker that must be in view before a hint taps it.</summary>
    public float m_TapHintCoveredAreaPercentage = 65;

    /// <summary>Where the telescope looks at each step of the tutorial, relative to the center of the screen.</summary>
    public Vector2[] _TutorialViews;

    /// <summary>Stickers still on the picture: right ones not found yet, and all wrong ones.</summary>
    private readonly List<UiSearchItem> mStickers = [];
    private SceneObject? mSearchModeBackground;
    private int mNumberOfStickersToBeFound;
    private int mTotalStickersFound;

    /// <summary>Lands in the order of their last use; the current one is at the end.</summary>
    private List<Land> mLands = [];

    public static string GetBundleUrlFromTemplateName(string name) => $"RS_DATA/{name.ToLowerInvariant()}/{name}";

    /// <summary>A sticker in view can be tapped; to any other the telescope has to be moved first.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (_UIMain.pState != WidgetState.INTERACTIVE)
            return null;
        if (
            GetOverlappedSearchItem(isRight, out var percentage) is { } seen
            && percentage >= m_TapHintCoveredAreaPercentage
        )
            return (seen.Owner, null);
        var hidden = mStickers
            .Where(sticker => sticker.pIsCorrect == isRight)
            .MinBy(sticker => Vector3.Distance(sticker.Transform.Position, _Binoculars.Transform.Position));
        return hidden == null ? null : (_Binoculars.Owner, hidden.Owner);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        TouchManager.OnFingerDownEvent += OnFingerDownEvent;
        TouchManager.OnDragEvent += OnDragEvent;
        TouchManager.OnFingerUpEvent += OnFingerUpEvent;
        _UIMain.OnStickerClick += OnItemFound;
        _UiSkipTutorial.AddMessageObject(Owner);
        mLands = [.. _BackgroundTemplates.Zip(_BackgroundThings, (template, things) => new Land(template, things))];
        Utilities.Shuffle(mLands);
    }

    protected override void Start()
    {
        base.Start();
        _Binoculars.SetPlayArea(_UIMain.GetGameplayRect());
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchManager.OnFingerDownEvent -= OnFingerDownEvent;
        TouchManager.OnDragEvent -= OnDragEvent;
        TouchManager.OnFingerUpEvent -= OnFingerUpEvent;
        _UiSkipTutorial.RemoveMessageObject();
    }

    /// <summary>Does nothing, as each land plays music of its own.</summary>
    public override void PlayBackgroundMusic() { }

    /// <summary>
    /// Loads the first question before the tutorial, so that there is something to search for while the telescope is explained.
    /// </summary>
    public override void PlayTutorial()
    {
        mIsTutorialPlaying = true;
        DisplayNextQuestion();
    }

    public override void OnTutorialStepStart(int inStepIndex, string inStepName)
    {
        base.OnTutorialStepStart(inStepIndex, inStepName);
        _UiSkipTutorial.SetVisibilityForSkipButton(true);
        _Binoculars.LookAt(
            new Vector3(Screen.Width, Screen.Height, 0) / 2
                + new Vector3(_TutorialViews[inStepIndex % _TutorialViews.Length], 0)
        );
    }

    public override void OnTutorialComplete()
    {
        if (!mIsTutorialPlaying)
            return;
        mIsTutorialPlaying = false;
        _UiSkipTutorial.SetVisibilityForSkipButton(false);
        PlayPromptVO();
    }

    /// <summary>Stops the voice of the tutorial, so that the question can be heard.</summary>
    public void TutorialSkipped() =>
        Speech.Stop([_ShortIntroVO.pClip, .. _TutorialManager!._TutSteps.Select(step => step._VO)]);

    protected override IEnumerator Ask(Question question)
    {
        var answers = question.Answers ?? [];
        mTotalStickersFound = 0;
        mNumberOfStickersToBeFound = answers.Count(answer => answer.IsCorrectAnswer);
        ShowQuestion(question);
        LoadAnswer(answers, ChooseLand(question));
        yield return Wait.While(() => mStickers.Count == 0);
        _UIMain.UpdateStickerCount(0, mNumberOfStickersToBeFound);
        ShowNight(true);
        if (mIsTutorialPlaying)
            base.PlayTutorial();
        yield return Wait.While(() => mIsTutorialPlaying);
        _UIMain.pState = WidgetState.INTERACTIVE;
        yield return Answered();
        mStickers.Clear();
        _UIMain.OnSearchComplete();
        ShowNight(false);
        Effects.Play(_GameCompleteSFX);
        yield return Admire(null);
        _UIMain.Reset();
    }

    protected override bool IsLast(Answer answer) => mTotalStickersFound + 1 == mNumberOfStickersToBeFound;

    protected override object? FindState() =>
        FindMove(true) is { } move ? (move, mTotalStickersFound, _Binoculars.Transform.Position) : null;

    protected override void FadeWrong()
    {
        foreach (var sticker in mStickers.FindAll(sticker => !sticker.pIsCorrect))
        {
            mStickers.Remove(sticker);
            Destroy(sticker.Owner);
        }
    }

    /// <summary>Moves the telescope to a sticker and selects that.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move) =>
        StartRoutine(Find((move.Where == null ? move.What : move.Where).Get<UiSearchItem>()!));

    /// <summary>
    /// Picks the land with the fewest things that could be mistaken for a right answer; among equals, the one not used for longest.
    /// </summary>
    private Land ChooseLand(Question question)
    {
        var land = mLands.MinBy(land => land.CountDecoys(question))!;
        mLands.Remove(land);
        mLands.Add(land);
        return land;
    }

    private void LoadAnswer(List<Answer> answers, Land land)
    {
        var address = GetBundleUrlFromTemplateName(land.pTemplate);
        ResourceManager.LoadAssetFromBundle(
            address,
            Loaded<Template>.Then(this, template => OnBackgroundObjectLoadingEvent(address, template, answers)),
            typeof(Template)
        );
    }

    private void OnBackgroundObjectLoadingEvent(string address, Template? land, List<Answer> answers)
    {
        if (land == null)
        {
            ZVDebug.LogError("Error while loading asset " + address);
            _ContentManager.ShowQustionLoadError();
            return;
        }
        if (mSearchModeBackground != null)
            Destroy(mSearchModeBackground);
        mSearchModeBackground = land.Copy(_UIMain.Owner);
        mSearchModeBackground.SiblingIndex = 0;
        var places = mSearchModeBackground.FindChild("Stickers")!;
        var indices = RandomSequence.Range(1, places.Children.Count, answers.Count)!;
        for (var i = 0; i < answers.Count; i++)
            AddStickers(places, indices[i], answers[i]);
    }

    private void AddStickers(SceneObject parent, int index, Answer answer)
    {
        if (parent.FindBelow($"Sticker{index}")?.Get<UiSearchItem>() is not { } sticker)
            return;
        sticker.Init(_UIMain, answer);
        mStickers.Add(sticker);
    }

    private void ShowNight(bool isNight)
    {
        if (isNight)
            _MaskPlane.Owner.Active = true;
        var (from, to) = isNight ? (0, 1) : (1, 0);
        Tween.AlphaTo(_MaskPlane.Owner, from, to, new TweenParam(NightTime, _ => _MaskPlane.Owner.Active = isNight));
    }

    /// <summary>A touch on the telescope ends the tutorial, as the child knows how to use it.</summary>
    private void OnFingerDownEvent(int fingerID, Vector2 position)
    {
        if (!mIsTutorialPlaying || !IsClickValid(fingerID, position))
            return;
        if (_TutorialManager != null && !_TutorialManager.pIsTutorialPaused)
            _TutorialManager.Exit();
        TutorialSkipped();
    }

    private bool IsClickValid(int fingerID, Vector2 position) =>
        _Binoculars.IsActive
        && !TouchManager.pInstance!.TouchStartedOnUI(fingerID)
        && _Binoculars.Covers(position with { Y = Screen.Height - position.Y });

    /// <summary>Disables the buttons while a finger moves the telescope.</summary>
    private bool OnDragEvent(Vector2 newPosition, Vector2 oldPosition, int fingerID)
    {
        if (Vector2.Distance(newPosition, oldPosition) <= _BinocularDragThreshold)
            return false;
        ResetIdle();
        if (_UIGameHUD!.pState == WidgetState.INTERACTIVE)
            _UIGameHUD.pState = WidgetState.NOT_INTERACTIVE;
        return false;
    }

    /// <summary>Enables the buttons again. With two fingers, the end of a drag isn't reported.</summary>
    private void OnFingerUpEvent(int fingerID, Vector2 position)
    {
        if (_UIGameHUD!.pState == WidgetState.NOT_INTERACTIVE)
            _UIGameHUD.pState = WidgetState.INTERACTIVE;
    }

    private IEnumerator Find(UiSearchItem sticker)
    {
        // The telescope goes with a finger that moves it, and on to the sticker once that is lifted.
        while (sticker != null && !sticker.pIsVisible)
        {
            _Binoculars.LookAt(sticker.Transform.Position);
            yield return null;
        }
        if (sticker != null)
            OnItemFound(sticker);
    }

    private void OnItemFound(UiSearchItem sticker)
    {
        if (!sticker.pIsVisible || !mStickers.Contains(sticker) || !Take(sticker.pAnswer!))
            return;
        _Binoculars._Track = false;
        _Binoculars.CallLater(nameof(Binoculars.EnableTracking), TrackPause);
        if (!sticker.pIsCorrect)
        {
            sticker.Shake();
            _UIMain.pSparkleDelay = 0;
            return;
        }
        _ParticleEffect.Copy(_UIMain.Owner).Transform.Position = sticker.Transform.Position;
        mStickers.Remove(sticker);
        _UIMain.UpdateStickerCount(++mTotalStickersFound, mNumberOfStickersToBeFound);
        _UIMain.Collect(sticker);
    }

    /// <summary>Finds the sticker that is most fully in view, and the percentage of its area that is.</summary>
    private UiSearchItem? GetOverlappedSearchItem(bool isCorrect, out float percentage)
    {
        UiSearchItem? found = null;
        percentage = -1;
        foreach (var sticker in mStickers)
        {
            if (sticker.pIsCorrect != isCorrect || !sticker.pIsVisible || !sticker.pArea.Overlaps(_Binoculars.pArea))
                continue;
            var covered =
                100 * GetRectArea(GetOverlappedArea(sticker.pArea, _Binoculars.pArea)) / GetRectArea(sticker.pArea);
            if (covered > percentage)
            {
                found = sticker;
                percentage = covered;
            }
        }
        return found;
    }

    private static Rect GetOverlappedArea(Rect one, Rect other) =>
        Rect.FromCorners(Vector2.Max(one.Min, other.Min), Vector2.Min(one.Max, other.Max));

    private static float GetRectArea(Rect area) => area.Width * area.Height;
}
