namespace ZVQMiniGames.PaintBy.Match;

using System.Collections;
using DEZidaz.Graphics;

/// <summary>Paint: the child picks a pot of paint and fills the part of the picture that matches the clue on the pot.</summary>
public partial class PaintByMatchManager : MiniGameManager
{
    /// <summary>Tolerance for each channel when two colors are compared, in percent.</summary>
    private const float Tolerance = .5f;

    /// <summary>Brightness, from 0 to 1, below which a pixel belongs to an outline.</summary>
    private const float LineTolerance = .05f;

    /// <summary>Distance in pixels within which a tap on an outline is moved to a part beside it.</summary>
    private const float WidestLine = 16;

    /// <summary>Wrong taps after which the game paints a part itself.</summary>
    private const int MissesBeforeHelp = 4;

    /// <summary>Width of the picture's frame in UI units; labels stay clear of it.</summary>
    private const float FrameWidth = 14;

    /// <summary>Height of a label with a word, in UI units: a square one would hide more of the picture.</summary>
    private const float WordHeight = 72;

    /// <summary>Colors this close to white, in percent, become a pale blue: white paint can't be seen on white paper.</summary>
    private const float WhiteTolerance = 8;
    private static readonly Color32 AlmostWhite = new(0xC9, 0xE6, 0xFF);

    /// <summary>Seconds that the finished picture stays on the screen.</summary>
    private const float DoneTime = 3;

    /// <summary>Attribute of a question that asks for a certain color.</summary>
    private const string ColorKey = "Color";

    public RawImage _OutlineImageObj;

    /// <summary>Shows the picture with all its colors.</summary>
    public RawImage? _ColoredImageObj;
    public UIHUD _GameHUD;
    public UIWidget _AnswerTemplate;

    /// <summary>
    /// Attributes of the question set for the picture's path and for the colors. Later rounds put their number in front, as in "2 Image".
    /// </summary>
    public string _TexturePathKey = "Image";
    public string _AttributeKey = "Data";

    private readonly List<Swatch> mSwatches = [];
    private readonly List<Question> mQuestions = [];
    private List<string?> mAttributesList = [];
    private UserQuestionResponse? mResponse;
    private PaintByMatch? mGameInfo;
    private Texture mBaseTex = null!;
    private Texture mReferenceTex = null!;
    private bool mIsGameRunning;
    private string mPromptText = "";

    private int mRound => _ContentManager.pRoundIndex;

    /// <summary>Labels on the parts that aren't painted yet.</summary>
    public List<UIWidget> pAnswerWidgets { get; } = [];

    /// <summary>Index of the chosen color; -1 if there is none.</summary>
    public int mSelectedSwatch { get; private set; } = -1;

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        mResponse = inQuestionResponse;
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        mPromptText = mResponse!.Prompt?.Find(part => part.AssetType == nameof(AssetType.Text))?.Description ?? "";
        mAttributesList = mResponse.GetAllAttributes(KeyOfRound(_AttributeKey)) ?? [];
        LoadQuestion(mResponse.Rounds?.ElementAtOrDefault(mRound)?.Questions ?? []);
        LoadBasePromptVO(mResponse);
        ResourceManager.Load(
            OrvaloContentManager.GetContentURL(mResponse.GetAttribute(KeyOfRound(_TexturePathKey)) ?? ""),
            Loaded<Texture>.Then(this, OnAssetDownloaded),
            ResourceType.IMAGE
        );
    }

    /// <summary>Assigns one of the picture's colors to each question. Parts in the remaining colors are painted from the start.</summary>
    public void LoadQuestion(List<Question> questions)
    {
        mSwatches.Clear();
        mQuestions.Clear();
        foreach (var question in questions)
        {
            if (TakeColor(question.GetPicture()) is not var (data, color))
                return;
            if (Color.TryParse(question.GetAttribute(ColorKey), out var asked))
                color = asked;
            if (CompareColors(color, Color.White, WhiteTolerance))
                color = AlmostWhite;
            question.StartAttempt();
            mQuestions.Add(question);
            mSwatches.Add(
                new Swatch
                {
                    _SwatchColor = color,
                    _SwatchQuestion = SwatchContent.Of(question),
                    _SwatchAnswer = SwatchContent.Of(question.Answers?.FirstOrDefault()),
                    _SwatchAnswerPos = [.. data.Positions!.Select(point => new Vector2(point.X, -point.Y))],
                    // A question may consist of several clips, such as "Find the clock that shows", "four" and "o'clock": take the second.
                    _SwatchAudio = question.Answers?.FirstOrDefault().GetSound("VO")
                        ?? question.GetVOs().Take(2).LastOrDefault(),
                }
            );
        }
    }

    public void OnAssetDownloaded(Texture? outline)
    {
        if (outline == null || mSwatches.Count == 0)
        {
            Log.Error("Background Image download failed");
            ResourceManager.DestroyLoadScreen();
            _ContentManager.ShowQustionLoadError();
            return;
        }
        mGameInfo = new PaintByMatch { _OutlineImage = outline, _Swatches = [.. mSwatches] };
        GenerateScene();
    }

    public void GenerateScene()
    {
        mBaseTex = DuplicateTextureFromReference(mGameInfo!._OutlineImage, "BaseTexture", []);
        mReferenceTex = DuplicateTextureFromReference(mGameInfo._OutlineImage, "ReferenceTexture", mGameInfo._Swatches);
        _GameHUD.CreateSwatchUI(mGameInfo);
        _OutlineImageObj.Texture = mBaseTex;
        if (_ColoredImageObj != null)
            _ColoredImageObj.Texture = mReferenceTex;
        CreateLabels();
        StartRoutine(KeepLabelsInside());
        foreach (var text in mAttributesList)
        {
            if (QuestionData.Read(text) is not { } data || !Color.TryParse("#" + data.Color, out var color))
                continue;
            foreach (var point in data.Positions!)
                DoFloodFill(ToPixel(new Vector2(point.X, -point.Y)), color, mBaseTex);
        }
        mSelectedSwatch = -1;
        mIsGameRunning = true;
        mLastHintTime = Clock.Game;
        mLastMatchTime = Never;
        _GameHUD.UpdateMenuState(WidgetState.INTERACTIVE);
        _GameHUD.SetPrompt(mPromptText);
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        ResourceManager.DestroyLoadScreen();
        PlayBackgroundMusic();
        PlayTutorial();
        StartIdle();
    }

    /// <summary>Copies a texture and paints the parts of the given colors.</summary>
    public Texture DuplicateTextureFromReference(Texture reference, string name, Swatch[] swatches)
    {
        var copy = new Texture(reference.Width, reference.Height, reference.HasMipmaps)
        {
            Name = name,
            Format = reference.Format,
        };
        reference.Pixels.CopyTo(copy.Pixels);
        copy.Apply();
        foreach (var swatch in swatches)
        foreach (var place in swatch._SwatchAnswerPos)
            DoFloodFill(ToPixel(place), swatch._SwatchColor, copy);
        return copy;
    }

    public void DoFloodFill(Vector2 point, Color color, Texture texture)
    {
        var target = new Bitmap(texture);
        target.FloodFill(
            new Bitmap("Stamp", 2, 2, true, color),
            target,
            (int)point.X,
            (int)point.Y,
            new Rect(0, 0, texture.Width, texture.Height),
            LineTolerance,
            false
        );
        target.Apply();
    }

    public void OnSwatchSelected(int index)
    {
        // A child that picks a color doesn't need the tutorial any more.
        if (_TutorialManager.OrNull() is { pIsTutorialPaused: false } guide)
            guide.Exit();
        mSelectedSwatch = index;
        EndIdleHint();
        ResetIdle();
        Speech.Say([.. mQuestions[index].GetVOs()]);
    }

    /// <param name="offset">Position of the tap from the picture's lower left corner, in UI units.</param>
    public void OnImageWidgetClicked(Vector2 offset)
    {
        if (mSelectedSwatch < 0 || !mIsGameRunning)
            return;
        ResetIdle();
        EndIdleHint();
        var point = FindLabelAt(offset) is { } label
            ? ToPixel((Vector2)label.pData!)
            : LeaveLine(offset * new Vector2(mBaseTex.Width, mBaseTex.Height) / _OutlineImageObj.Rect.Size);
        var wanted = FindColorOnPixelPos(point, mReferenceTex);
        var tapped = mSwatches.FindIndex(swatch => CompareColors(swatch._SwatchColor, wanted, Tolerance));
        SetAnswer(
            mQuestions[mSelectedSwatch],
            tapped < 0 ? null : mQuestions[tapped].Answers?.FirstOrDefault()?.Id,
            null,
            true
        );
        if (tapped != mSelectedSwatch)
            OnWrongMatch();
        else if (!CompareColors(FindColorOnPixelPos(point, mBaseTex), wanted, Tolerance))
            OnCorrectMatch(point);
    }

    public Color32 FindColorOnPixelPos(Vector2 point, Texture texture) =>
        texture.GetPixel(
            Math.Clamp((int)point.X, 0, texture.Width - 1),
            Math.Clamp((int)point.Y, 0, texture.Height - 1)
        );

    public bool CompareColors(Color32 a, Color32 b, float percent)
    {
        var most = percent * 256 / 100;
        return Math.Abs(a.R - b.R) <= most
            && Math.Abs(a.G - b.G) <= most
            && Math.Abs(a.B - b.B) <= most
            && Math.Abs(a.A - b.A) <= most;
    }

    public void OnCorrectMatch(Vector2 point)
    {
        mWrongTaps = 0;
        EnableHint(true);
        mLastMatchTime = Clock.Game;
        _CorrectSFX.Play(Owner);
        DoFloodFill(point, mSwatches[mSelectedSwatch]._SwatchColor, mBaseTex);
        _OutlineImageObj.Redraw();
        PlaySwatchAudio(mSwatches[mSelectedSwatch]._SwatchAudio);
        HideMatchedWidget();
        UpdateWinPercent();
    }

    /// <summary>Counts a wrong tap. After several of them the game paints a part in the chosen color itself.</summary>
    public void OnWrongMatch()
    {
        _WrongSFX.Play(Owner);
        if (++mWrongTaps < MissesBeforeHelp || FindLabel(mSelectedSwatch) == null)
        {
            if (mWrongTaps >= _MissesBeforeHint && _HintManager != null)
                _HintManager.HintSoon();
            _WrongVO.Play(Owner);
            return;
        }
        OnCorrectMatch(ToPixel(mSwatches[mSelectedSwatch]._SwatchAnswerPos.First(place => !IsPainted(place))));
    }

    public void PlaySwatchAudio(SoundClip? clip)
    {
        if (clip != null)
            SoundChannel.Play(clip, Speech.Pool, true);
    }

    public void UpdateWinPercent()
    {
        if (pAnswerWidgets.Count > 0)
            return;
        // A child that touches its finished picture makes no mistake.
        mIsGameRunning = false;
        EnableUiWidgets(false);
        CancelWaitingPrompt();
        if (mRound + 1 == mResponse!.Rounds!.Count)
            BeginPraise();
        _GameHUD.UpdateMenuState(WidgetState.NOT_INTERACTIVE);
        _GameHUD.ShowDone();
        CallLater(nameof(OnPictureComplete), DoneTime);
    }

    /// <summary>Removes the labels of parts that have been painted.</summary>
    public void HideMatchedWidget()
    {
        foreach (var label in pAnswerWidgets.Where(label => IsPainted((Vector2)label.pData!)).ToArray())
        {
            label.Owner.Active = false;
            pAnswerWidgets.Remove(label);
        }
    }

    /// <summary>Starts the next round, which has a picture of its own, or ends the game.</summary>
    public void OnPictureComplete()
    {
        if (!_ContentManager.IsRoundValid(mRound + 1))
        {
            OnGameComplete();
            return;
        }
        ResetGameSetup();
        _ContentManager.OnRoundComplete();
    }

    public override void OnGameComplete()
    {
        mIsGameRunning = false;
        mIsAdmired = true;
        base.OnGameComplete();
    }

    protected override IEnumerable<Question?> pAskedTogether => mQuestions;

    public override void OnPlayAgain()
    {
        UICursorManager.SetCursor("Loading", true);
        ResetGameSetup();
        GenerateScene();
    }

    public void ResetGameSetup()
    {
        foreach (var label in pAnswerWidgets)
            Destroy(label.Owner);
        pAnswerWidgets.Clear();
        _GameHUD.ClearMenu();
        if (_UIGameHUD != null)
            _UIGameHUD.pVisible = true;
        if (_UINavigation != null)
            _UINavigation.pVisible = true;
    }

    private string KeyOfRound(string key) => mRound == 0 ? key : $"{mRound + 1} {key}";

    /// <summary>Returns the label at a point: it stands for its part, even where it sticks out over another one.</summary>
    private UIWidget? FindLabelAt(Vector2 offset) =>
        pAnswerWidgets.FindLast(label =>
        {
            var way = offset - new Vector2(0, _OutlineImageObj.Rect.Size.Y) - label.pAnchoredPosition.AsVector2();
            var half = label.pRectTransform!.Size / 2;
            return Math.Abs(way.X) <= half.X && Math.Abs(way.Y) <= half.Y;
        });

    /// <summary>
    /// Moves a tap on an outline, or on a detail such as an eye, to a part beside it: the one for the chosen color if it is close enough.
    /// </summary>
    private Vector2 LeaveLine(Vector2 point)
    {
        Vector2? nearest = null;
        for (var way = 0f; way <= WidestLine; way += 2)
        {
            for (var side = 0; side < 8; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / 8);
                var beside = point + new Vector2(cos, sin) * way;
                var color = FindColorOnPixelPos(beside, mReferenceTex);
                if (color.R < LineTolerance * byte.MaxValue)
                    continue;
                if (way == 0 || CompareColors(color, mSwatches[mSelectedSwatch]._SwatchColor, Tolerance))
                    return beside;
                nearest ??= beside;
            }
        }
        return nearest ?? point;
    }

    /// <summary>
    /// Converts a point from the upper left corner, with y negative, to texture pixels, whose rows count from the bottom.
    /// </summary>
    private Vector2 ToPixel(Vector2 place) => new(place.X, mGameInfo!._OutlineImage.Height + place.Y);

    private bool IsPainted(Vector2 place) =>
        CompareColors(
            FindColorOnPixelPos(ToPixel(place), mBaseTex),
            FindColorOnPixelPos(ToPixel(place), mReferenceTex),
            Tolerance
        );

    /// <summary>
    /// Takes the free color that is most like the clue on the pot, or a random one if the clue is a word. Null if none is left.
    /// </summary>
    private (QuestionData Data, Color32 Color)? TakeColor(Texture? clue)
    {
        var free = (
            from text in mAttributesList
            let data = QuestionData.Read(text)
            let color = data != null && Color.TryParse("#" + data.Color, out var read) ? read : (Color?)null
            where color != null
            select (Text: text, Data: data, Color: color.Value)
        ).ToList();
        if (free.Count == 0)
        {
            Log.Error("The picture has fewer colours than questions.");
            return null;
        }
        var taken = PictureColor.Find(clue) is { } like
            ? free.MinBy(one => PictureColor.Difference(one.Color, like))
            : free[Chance.Range(0, free.Count)];
        mAttributesList.Remove(taken.Text);
        return (taken.Data, taken.Color);
    }

    private void CreateLabels()
    {
        pAnswerWidgets.Clear();
        var scale = _OutlineImageObj.Rect.Size / new Vector2(mBaseTex.Width, mBaseTex.Height);
        for (var i = 0; i < mSwatches.Count; i++)
        {
            foreach (var place in mSwatches[i]._SwatchAnswerPos)
            {
                if (
                    !CompareColors(
                        FindColorOnPixelPos(ToPixel(place), mReferenceTex),
                        mSwatches[i]._SwatchColor,
                        Tolerance
                    )
                )
                {
                    Log.Error($"The picture has no region at {place}.");
                    continue;
                }
                var label = _AnswerTemplate.Duplicate();
                label.Owner.SetParent(_OutlineImageObj.Owner, keepWorld: false);
                label.Owner.Active = true;
                label.pAnchoredPosition = new Vector3(place * scale, 0);
                label.Name = $"{i}";
                label.pData = place;
                label.pState = WidgetState.NOT_INTERACTIVE;
                mSwatches[i]._SwatchAnswer.Show(label);
                if (mSwatches[i]._SwatchAnswer._Type == SwatchContentType.TEXT)
                    label.pRectTransform!.SizeDelta = label.pRectTransform.SizeDelta with { Y = WordHeight };
                pAnswerWidgets.Add(label);
            }
        }
    }

    /// <summary>Coroutine: after the layout has run, moves labels that long words have widened back inside the picture's frame.</summary>
    private IEnumerator KeepLabelsInside()
    {
        yield return Wait.EndOfFrame;
        foreach (var label in pAnswerWidgets)
        {
            var room = label.pRectTransform!.Size / 2 + new Vector2(FrameWidth);
            var place = label.pAnchoredPosition;
            label.pAnchoredPosition = new Vector3(
                Math.Clamp(place.X, room.X, _OutlineImageObj.Rect.Size.X - room.X),
                Math.Clamp(place.Y, room.Y - _OutlineImageObj.Rect.Size.Y, -room.Y),
                0
            );
        }
    }
}
