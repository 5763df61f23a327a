namespace ZVQMiniGames.Sequence;

using DEZidaz.Tween;

/// <summary>
/// Base of the games in which a child drags items into the gaps of a row. Each game defines how the row looks and where the items lie.
/// </summary>
public abstract partial class RowGame : GameManager
{
    private const string DestName = "SqDestSlot";
    private const string SourceName = "SqSrcSlot";
    private const string Draggable = "Draggable";

    public UIMain _GameUI;

    /// <summary>Template of the items; null if they look like the row.</summary>
    public UIWidget? _ThingTemplate;
    public float _RowWidth = 1080;
    public Sprite _SlotStill;
    public Sprite _SlotHi;
    public Sprite _SquareStill;
    public Sprite _SquareHi;
    public Sprite _SquareCorrect;
    public Sprite _SquareIncorrect;

    protected Slot[] mDestSlots = [];
    protected Slot[] mSrcSlots = [];
    private int mNumberOfAttemps;

    protected override void Start()
    {
        _GameUI._OnAnswerCheckButton += CheckIfSequenceIsCorrect;
        base.Start();
        EnableClickShield();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _GameUI._OnAnswerCheckButton -= CheckIfSequenceIsCorrect;
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        _GameUI.ShowTask(inQuestionResponse.Prompt);
        DisplayNextQuestion();
    }

    public override void OnTutorialComplete()
    {
        base.OnTutorialComplete();
        mPlayingIntro = false;
        DisableClickShield();
        ResetIdle();
    }

    public override void StartNextRound() => DisplayNextQuestion();

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        ClearMenuWidget();
        if (inQuestion == null)
            return;
        mQuestion = inQuestion;
        inQuestion.StartAttempt();
        mNumberOfAttemps = 0;
        ReadQuestion(inQuestion);
        if (!IsPlayable(inQuestion))
        {
            DisplayNextQuestion();
            return;
        }
        InitialSlotSetUp();
        StartIdle();
        if (!mIsTutorialPlaying)
            DisableClickShield();
        PlayPromptVO(inQuestion);
    }

    /// <summary>Lays out the row with its gaps, and below it the shuffled items.</summary>
    public override void InitialSlotSetUp()
    {
        _GameUI._DoneButton.pState = WidgetState.DISABLED;
        var gaps = Enumerable
            .Range(0, mAnswersSequence.Count)
            .Where(i => mAnswersSequence[i]._DisplayType == AnswerSequence.DisplayType.HIDE)
            .ToArray();
        var things = gaps.Select(gap => (Id: gap, Asset: mAnswersSequence[gap].pAsset))
            .Concat(
                mDistractorAssets.Select(
                    (asset, i) => (Id: mAnswersSequence.Count + i, Asset: (DEZidaz.Content.Asset?)asset)
                )
            )
            .ToArray();
        mDestSlots = MakeRow(DestName, mAnswersSequence.Count, _GameUI._TemplateWidget!, _GameUI._DesFirstItemPos, "");
        mSrcSlots = MakeRow(
            SourceName,
            things.Length,
            _ThingTemplate == null ? _GameUI._TemplateWidget! : _ThingTemplate,
            _GameUI._SourceFirstItemPos,
            Draggable
        );
        mDestItemsList = new List<int>[mAnswersSequence.Count];
        mSrcItemsList = new List<int>[things.Length];
        for (var i = 0; i < mDestSlots.Length; i++)
        {
            var isGap = gaps.Contains(i);
            AddDestItemAtIndex(i, isGap ? Empty : i);
            mDestSlots[i].Show(isGap ? null : mAnswersSequence[i].pAsset);
            mDestSlots[i].Card.pSprite = isGap ? _SlotStill : _SquareStill;
            mDestItemsNameList.Add(mDestSlots[i].Card.Name);
        }
        for (var i = 0; i < things.Length; i++)
        {
            AddSrcItemAtIndex(i, things[i].Id);
            mSrcSlots[i].Show(things[i].Asset);
            mSrcItemsNameList.Add(mSrcSlots[i].Card.Name);
        }
        LayThings();
    }

    public void EnableClickShield() => _GameUI.pState = WidgetState.NOT_INTERACTIVE;

    public void DisableClickShield() => _GameUI.pState = WidgetState.INTERACTIVE;

    private Slot[] MakeRow(string name, int count, UIWidget template, Vector2 middle, string tag)
    {
        var row = new Slot[count];
        for (var i = 0; i < count; i++)
        {
            var card = template.Duplicate();
            card.Owner.Name = name + (i + 1);
            card.Owner.Tag = tag;
            card.Owner.Active = true;
            _GameUI.AddWidget(card);
            card.Owner.SetParent(_GameUI._Menu!.Owner);
            var rect = (RectTransform)card.Transform;
            var scale = FindScale(rect.Rect.Width, count);
            rect.SizeDelta *= scale;
            rect.AnchoredPosition =
                middle + new Vector2((rect.Rect.Width + _GameUI._ItemSpacing * scale) * (i - (count - 1) / 2f), 0);
            row[i] = new Slot(card, card.FindWidget("ChildWidget")!) { Home = card.pLocalPosition };
        }
        return row;
    }

    /// <summary>Scale of the cards, which is smaller for long rows.</summary>
    protected virtual float FindScale(float width, int count) =>
        Math.Min(1, (_RowWidth / count - _GameUI._ItemSpacing) / width);

    /// <summary>Lays out the new items; by default shuffled, in a row.</summary>
    protected virtual void LayThings()
    {
        var homes = mSrcSlots.Select(slot => slot.Home).ToArray();
        Mix(homes);
        for (var i = 0; i < homes.Length; i++)
        {
            mSrcSlots[i].Home = homes[i];
            mSrcSlots[i].GoHome();
            mSrcSlots[i].Card.Owner.PopIn(.1f * i);
        }
    }

    private void ClearMenuWidget()
    {
        foreach (var slot in mDestSlots.Concat(mSrcSlots))
            _GameUI.RemoveWidget(slot.Card, true);
        mDestSlots = mSrcSlots = [];
    }
}
