namespace ZVQMiniGames.Connect.Stars;

using System.Collections;
using System.Globalization;
using System.Text.Json;
using DEZidaz.Tween;

/// <summary>
/// Stars: the child taps the stars in the right order, a comet joins them, and a picture in the night sky begins to shine.
/// </summary>
public class GameManager : QuestionGame
{
    private const float FadeTime = 1;

    /// <summary>
    /// Limits for the size of a star in pixels, and the part of the gap between two stars that one fills. If there are few, they are
    /// larger, so that their words are easier to read.
    /// </summary>
    private const float SmallestStar = 134;
    private const float LargestStar = 220;
    private const float Filling = 1;

    /// <summary>Size and places of the pictures that shine at the end: beside the reward, the last one behind it.</summary>
    private const float SmallSize = .42f;
    private static readonly Vector2[] Places =
    [
        new(-420, 170),
        new(420, 170),
        new(-420, -90),
        new(420, -90),
        new(0, 60),
    ];

    /// <summary>Size of the page on which a question gives the positions of its stars, from the top left corner.</summary>
    private static readonly Vector2 Page = new(800, 600);

    public Comet _Comet;
    public UI _UiMain;

    /// <summary>The sleeping picture, and the shining one that appears at the end.</summary>
    public RawImage _PuzImagePlane;
    public RawImage _FullImagePlane;
    public Template _StarTemplate;
    public Template _LineTemplate;

    /// <summary>Parents of the stars and of the lines between them.</summary>
    public UIWidget mDotsParent;
    public SceneObject _Lines;

    /// <summary>Said before the next set of stars in the same picture, and when the picture shines.</summary>
    public SoundClip? _SetDoneVO;
    public SoundClip? _WinVO;
    public SoundClip? _RevealSFX;

    private readonly List<Star> mDots = [];
    private readonly List<List<Vector2>> dotsPlacementPositions = [];
    private readonly List<List<Answer>> mAnswers = [];

    /// <summary>Pictures by their URLs; null for one that couldn't be loaded. The stars can be joined without it.</summary>
    private readonly Dictionary<string, Texture?> mPictures = [];
    private readonly List<Texture> mShining = [];
    private int mFadedStars;

    /// <summary>Number of the current set, from 1; 0 before the first.</summary>
    private int mCurSet;

    /// <summary>Index of the star that was joined last (-1 before the first), and of the one being tapped.</summary>
    private int mCurSelect = -1;
    private int mTapped;

    private int mNumSets => mAnswers.Count;

    private int mSetLength => mDots.Count;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        mDots.Find(star => star.pCanBeTapped && star.pIdx == mCurSelect + 1 == isRight) is { } star
            ? (star.Owner, null)
            : null;

    protected override void Start()
    {
        base.Start();
        _UiMain.pEventReceiver.OnClick += OnClick;
        _UiMain.pEventReceiver.OnHover += OnHover;
        _Comet.Owner.Active = false;
    }

    /// <summary>Loads all pictures at once, as the server may become unavailable during the game.</summary>
    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        foreach (
            var address in inQuestionResponse
                .Rounds!.SelectMany(round => round.Questions!)
                .SelectMany(question => new[] { FindPicture(question, false), FindPicture(question, true) })
                .OfType<string>()
                .Distinct()
        )
            ResourceManager.Load(
                address,
                Loaded<Texture>.Then(picture => OnAssetDownloaded(address, picture)),
                ResourceType.IMAGE
            );
    }

    /// <summary>Joins the star if it is the next one.</summary>
    public void DotSelected(int index)
    {
        var star = mDots[index];
        if (FindOrder(index) is { } order)
            Arrange(order);
        mTapped = index = star.pIdx;
        if (!Take(star.pAnswer!))
            return;
        if (index != mCurSelect + 1)
        {
            star.ShowWrong();
            if (mMisses >= _MissesBeforeHint)
                mDots[mCurSelect + 1].ShowNext();
            return;
        }
        mCurSelect = index;
        star.SpinStar();
        var place = star.Transform.LocalPosition;
        if (index == 0)
            _Comet.SetLR(_LineTemplate.Copy(_Lines).Get<CometLine>()!);
        _Comet.MoveComet(place, star, index == 0 ? place : mDots[index - 1].Transform.LocalPosition);
    }

    /// <summary>Lets all pictures shine side by side.</summary>
    public override void OnGameComplete()
    {
        mIsAdmired = false;
        foreach (var (picture, place) in mShining.Zip(Places))
        {
            var small = _FullImagePlane.Owner.Copy(_FullImagePlane.Owner.Parent);
            small.Get<RawImage>()!.Texture = picture;
            small.Transform.LocalPosition += new Vector3(place, 0);
            small.Active = true;
            Tween.AlphaTo(small, 0, 1, new TweenParam(FadeTime));
            Tween.ScaleTo(small, Vector2.Zero, new Vector2(SmallSize), new TweenParam(FadeTime, EaseType.EaseOutBack));
        }
        base.OnGameComplete();
    }

    protected override IEnumerator Ask(Question question)
    {
        ResetSettings();
        LoadAnswer(question);
        var half = FindPicture(question, false) ?? "";
        var full = FindPicture(question, true) ?? "";
        yield return Wait.While(() =>
            new[] { half, full }.Any(address => address.Length > 0 && !mPictures.ContainsKey(address))
        );
        ShowHalfPicture(mPictures.GetValueOrDefault(half), mPictures.GetValueOrDefault(full));
        // Skip a picture without stars.
        if (mNumSets == 0)
            EndQuestion();
        while (mCurSet < mNumSets)
        {
            ResetStars();
            yield return Wait.While(() => mCurSelect + 1 < mSetLength || _Comet.pIsMoving);
            yield return FadeDots();
            if (mCurSet < mNumSets)
                yield return Speech.Say(_SetDoneVO);
        }
        yield return Answered();
        yield return RevealFullImage(question);
        ResetSettings();
    }

    protected override bool pIsCounting => true;

    protected override bool IsRight(Answer answer) => mTapped == mCurSelect + 1;

    protected override bool IsLast(Answer answer) => mCurSet == mNumSets && mTapped == mSetLength - 1;

    private void OnClick(UIWidget widget, PointerEvent? touch) => widget.Get<Star>().OrNull()?.OnClick();

    /// <summary>
    /// Joins the stars between which the child draws a line, if they can be next: the first when the finger leaves it, the others when it
    /// comes by.
    /// </summary>
    private void OnHover(UIWidget widget, bool isHovering, PointerEvent touch)
    {
        if (
            touch.Pressed != null
            && isHovering != (touch.Pressed == widget.Owner)
            && widget.Get<Star>().OrNull() is { pCanBeTapped: true } star
            && FindOrder(star.pIdx) != null
        )
            star.OnClick();
    }

    /// <summary>Returns an order in which the star comes next; null if it would be a mistake.</summary>
    private int[]? FindOrder(int index) =>
        StarOrder.Find([.. mDots.Select(dot => dot.pAnswer!.Description ?? "")], mCurSelect + 1, index);

    private static string? FindPicture(Question question, bool isComplete) =>
        question.GetAttribute(isComplete ? "Completed Image" : "Incomplete Image") is { Length: > 0 } path
            ? OrvaloContentManager.GetContentURL(path)
            : null;

    private void OnAssetDownloaded(string address, Texture? picture)
    {
        if (picture == null)
            Log.Warn($"no picture {address}");
        mPictures[address] = picture;
    }

    /// <summary>Deals positions and answers to the sets, starting again from the first if there are too few.</summary>
    private void LoadAnswer(Question question)
    {
        var places = JsonSerializer
            .Deserialize<JsonElement[]>(question.GetAttribute("Answer Positions") ?? "[]")!
            .Select(place => new Vector2(place.GetProperty("x").GetSingle(), place.GetProperty("y").GetSingle()))
            .ToArray();
        var answers = question.Answers ?? [];
        var next = 0;
        if (places.Length == 0 || answers.Count == 0)
            return;
        foreach (
            var count in (question.GetAttribute("sets") ?? $"{answers.Count}")
                .Split(',')
                .Select(number => int.Parse(number, CultureInfo.InvariantCulture))
                .Where(count => count > 0)
        )
        {
            dotsPlacementPositions.Add([.. Enumerable.Range(next, count).Select(dot => places[dot % places.Length])]);
            mAnswers.Add([.. Enumerable.Range(next, count).Select(dot => answers[dot % answers.Count])]);
            next += count;
        }
    }

    /// <summary>Shows the sleeping picture. The stars can be joined even if a picture is missing.</summary>
    private void ShowHalfPicture(Texture? half, Texture? full)
    {
        _PuzImagePlane.Texture = half;
        _FullImagePlane.Texture = full;
        _PuzImagePlane.Owner.Active = half != null;
        Tween.AlphaTo(_PuzImagePlane.Owner, 0, 1, new TweenParam(FadeTime));
    }

    /// <summary>Creates the next set of stars in the picture.</summary>
    private void ResetStars()
    {
        LoadStars(dotsPlacementPositions[mCurSet], mAnswers[mCurSet]);
        mCurSet++;
    }

    private void LoadStars(List<Vector2> places, List<Answer> answers)
    {
        mCurSelect = -1;
        mFadedStars = 0;
        var page = _PuzImagePlane.Rect;
        var size = Math.Clamp(FindGap(places) * page.Size.X / Page.X * Filling, SmallestStar, LargestStar);
        for (var i = 0; i < places.Count; i++)
        {
            var star = _StarTemplate.Copy().Get<Star>()!;
            star.Name = "Dot0" + i.ToString(CultureInfo.InvariantCulture);
            mDotsParent.AddWidget(star.Get<UIWidget>()!);
            var place = (places[i] / Page - new Vector2(.5f)) * new Vector2(1, -1) * page.Size;
            // Keep large stars within the screen.
            place.Y = Math.Min(place.Y, (page.Size.Y - size) / 2);
            star.Transform.LocalPosition = page.LocalPosition + new Vector3(place, 0);
            star.Init(this, i, answers[i], size);
            mDots.Add(star);
        }
        _Comet.Owner.Active = true;
        _Comet.ResetComet();
    }

    /// <summary>Smallest distance between two of the positions.</summary>
    private static float FindGap(List<Vector2> places) =>
        places
            .SelectMany((place, i) => places.Skip(i + 1).Select(other => Vector2.Distance(place, other)))
            .DefaultIfEmpty(float.MaxValue)
            .Min();

    /// <summary>Puts the stars into another order. None pulses any longer, as the next one may have changed.</summary>
    private void Arrange(int[] order)
    {
        Star[] stars = [.. order.Select(place => mDots[place])];
        for (var i = 0; i < stars.Length; i++)
        {
            mDots[i] = stars[i];
            stars[i].pIdx = i;
            stars[i].ResetStar();
        }
    }

    private IEnumerator FadeDots()
    {
        _Comet.StopOrbit();
        foreach (var star in mDots)
            Tween.AlphaTo(star.Owner, 1, 0, new TweenParam(FadeTime, _ => mFadedStars++));
        yield return Wait.While(() => mFadedStars < mSetLength);
        mDotsParent.ClearChildren();
        mDots.Clear();
    }

    /// <summary>Coroutine: reveals the shining picture and says what it is.</summary>
    private IEnumerator RevealFullImage(Question question)
    {
        _Comet.FadeOut(FadeTime);
        Effects.Play(_RevealSFX);
        _FullImagePlane.Owner.Active = _FullImagePlane.Texture != null;
        if (_FullImagePlane.Texture != null)
            mShining.Add(_FullImagePlane.Texture);
        Tween.AlphaTo(_FullImagePlane.Owner, 0, 1, new TweenParam(FadeTime));
        Tween.ScaleTo(
            _FullImagePlane.Owner,
            new Vector2(.9f),
            Vector2.One,
            new TweenParam(FadeTime, EaseType.EaseOutBack)
        );
        yield return Wait.Seconds(FadeTime);
        var name = Path.GetFileNameWithoutExtension(question.GetAttribute("Completed Image") ?? "").Split('-')[^1];
        yield return Admire(Speech.Say(_WinVO, PictureWord.All.FirstOrDefault(word => word.Name == name)?.Voice));
    }

    private void ResetSettings()
    {
        mCurSet = 0;
        mDotsParent.ClearChildren();
        mDots.Clear();
        dotsPlacementPositions.Clear();
        mAnswers.Clear();
        foreach (var line in _Lines.Children)
            Destroy(line);
        _Comet.Owner.Active = _PuzImagePlane.Owner.Active = _FullImagePlane.Owner.Active = false;
    }
}
