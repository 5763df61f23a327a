namespace ZVQMiniGames.Connect.Stars;

using System.Collections;
using System.Globalization;
using System.Text.Json;
using DEZidaz.Tween;

/// <summary>Something sleeps in the night sky. A comet joins its stars in the order in which the child taps them, and it begins to shine.</summary>
public class GameManager : QuestionGame
{
    private const float FadeTime = 1;

    /// <summary>Pixels: a few stars are larger, so that words on them can be read. They leave some sky between them.</summary>
    private const float SmallestStar = 134;
    private const float LargestStar = 220;
    private const float Filling = 1;

    /// <summary>A question's places are points of this page, counted from its top left.</summary>
    private static readonly Vector2 Page = new(800, 600);

    public Comet _Comet;
    public UI _UiMain;

    /// <summary>The picture as it sleeps, and as it shines at the end.</summary>
    public RawImage _PuzImagePlane;
    public RawImage _FullImagePlane;
    public Template _StarTemplate;
    public Template _LineTemplate;

    /// <summary>Holds the stars, and what joins them.</summary>
    public UIWidget mDotsParent;
    public SceneObject _Lines;

    /// <summary>Said before the next stars of the same picture, and when it shines.</summary>
    public SoundClip? _SetDoneVO;
    public SoundClip? _WinVO;
    public SoundClip? _RevealSFX;

    private readonly List<Star> mDots = [];
    private readonly List<List<Vector2>> dotsPlacementPositions = [];
    private readonly List<List<Answer>> mAnswers = [];

    /// <summary>By their addresses; null for one that can't be had, without which the stars can be joined all the same.</summary>
    private readonly Dictionary<string, Texture?> mPictures = [];
    private int mFadedStars;

    /// <summary>Counted from 1; 0 before the first.</summary>
    private int mCurSet;

    /// <summary>The star that was joined last, -1 before the first; and the one that is tapped now.</summary>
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
        _Comet.Owner.Active = false;
    }

    /// <summary>All pictures are fetched at once: the server may go away while the child plays.</summary>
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
        if (
            StarOrder.Find([.. mDots.Select(dot => dot.pAnswer!.Description ?? "")], mCurSelect + 1, index) is { } order
        )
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
        // A sky without stars is passed over.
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

    protected override bool IsRight(Answer answer) => mTapped == mCurSelect + 1;

    protected override bool IsLast(Answer answer) => mCurSet == mNumSets && mTapped == mSetLength - 1;

    private void OnClick(UIWidget widget, PointerEvent? touch) => widget.Get<Star>().OrNull()?.OnClick();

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

    /// <summary>Deals places and answers to the sets. Whatever there is too little of begins anew.</summary>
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

    /// <summary>Without one of them the stars can be joined all the same.</summary>
    private void ShowHalfPicture(Texture? half, Texture? full)
    {
        _PuzImagePlane.Texture = half;
        _FullImagePlane.Texture = full;
        _PuzImagePlane.Owner.Active = half != null;
        Tween.AlphaTo(_PuzImagePlane.Owner, 0, 1, new TweenParam(FadeTime));
    }

    /// <summary>The next stars of the picture.</summary>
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
            // Large stars stay below the edge of the screen.
            place.Y = Math.Min(place.Y, (page.Size.Y - size) / 2);
            star.Transform.LocalPosition = page.LocalPosition + new Vector3(place, 0);
            star.Init(this, i, answers[i], size);
            mDots.Add(star);
        }
        _Comet.Owner.Active = true;
        _Comet.ResetComet();
    }

    /// <summary>Between the two places that lie nearest to each other.</summary>
    private static float FindGap(List<Vector2> places) =>
        places
            .SelectMany((place, i) => places.Skip(i + 1).Select(other => Vector2.Distance(place, other)))
            .DefaultIfEmpty(float.MaxValue)
            .Min();

    /// <summary>None pulses any more: another one may be next now.</summary>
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

    /// <summary>It shines, and says what it is.</summary>
    private IEnumerator RevealFullImage(Question question)
    {
        _Comet.FadeOut(FadeTime);
        Effects.Play(_RevealSFX);
        _FullImagePlane.Owner.Active = _FullImagePlane.Texture != null;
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
