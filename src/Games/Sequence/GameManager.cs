namespace ZVQMiniGames.Sequence;

/// <summary>
/// Base of the games in which things are put in order. Knows which item lies in which slot, and whether it belongs there: an item's ID is
/// the index of its slot, and -1 marks an empty one.
/// </summary>
public abstract class GameManager : MiniGameManager
{
    protected const int Empty = -1;

    /// <summary>Seconds that an item without a voice is highlighted while the row is read out.</summary>
    private const float SilentItemTime = .25f;

    /// <summary>The whole row, said when the answer is shown.</summary>
    public SoundClip? _CorrectSeqVO;

    protected List<int>?[] mDestItemsList = [];
    protected List<int>?[] mSrcItemsList = [];
    protected SoundClip? mPromptVO;
    protected SoundClip?[] mItemVOs = [];

    /// <summary>Voice clips with which the complete row is read out. Times and counted things are named only then.</summary>
    protected SoundClip?[] mReadingVOs = [];

    /// <summary>Voice clip that reads the complete row in one go, if it is a sentence.</summary>
    private SoundClip? mSentenceVO;
    protected readonly List<string> mSrcItemsNameList = [];
    protected readonly List<string> mDestItemsNameList = [];
    protected readonly List<AnswerSequence> mAnswersSequence = [];
    protected readonly List<DEZidaz.Content.Asset> mDistractorAssets = [];
    protected readonly List<string> mDistractorIDs = [];

    /// <summary>Spoken names of the distractors.</summary>
    protected readonly List<SoundClip?> mDistractorVOs = [];
    protected bool mPlayingIntro;

    protected override void Start()
    {
        base.Start();
        if (mDragDropController2D != null)
        {
            mDragDropController2D.OnWidgetSelected += OnItemPick2D;
            mDragDropController2D.OnWidgetDropped += OnItemDrop2D;
        }
        if (mDragDropController3D == null)
            return;
        mDragDropController3D.pObjectSelectedEvent += OnItemPick3D;
        mDragDropController3D.pObjectDroppedEvent += OnItemDrop3D;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (mDragDropController2D != null)
        {
            mDragDropController2D.OnWidgetSelected -= OnItemPick2D;
            mDragDropController2D.OnWidgetDropped -= OnItemDrop2D;
        }
        if (mDragDropController3D == null)
            return;
        mDragDropController3D.pObjectSelectedEvent -= OnItemPick3D;
        mDragDropController3D.pObjectDroppedEvent -= OnItemDrop3D;
    }

    public virtual void InitialSlotSetUp() { }

    /// <summary>Shuffles the loose items. Three or more never end up in the right order, as there would be nothing left to think about.</summary>
    internal static void Mix<T>(T[] items)
    {
        var inOrder = items.ToArray();
        do Utilities.Shuffle(items);
        while (items.Length > 2 && items.SequenceEqual(inOrder));
    }

    public virtual void OnItemPick2D(UIWidget inWidget) { }

    public virtual void OnItemDrop2D(UIWidget? inWidget, UIWidget? inTarget, Vector3 inPreviousPosition) { }

    public virtual void OnItemDrop3D(SceneObject? inObject, SceneObject? inTarget) { }

    public virtual void OnItemPick3D(SceneObject inObject) { }

    public virtual void ProcessHoverEnter(UIWidget inWidget) { }

    public virtual void ProcessHoverExit(UIWidget inWidget) { }

    public virtual void CheckIfSequenceIsCorrect() { }

    public virtual bool CompareObjects(object inA, object inB) => ReferenceEquals(inA, inB);

    public void AddDestItemAtIndex(int inIndex, int inValue) => Add(mDestItemsList, inIndex, inValue);

    public void AddSrcItemAtIndex(int inIndex, int inValue) => Add(mSrcItemsList, inIndex, inValue);

    public void OnItemDrop(int inSource, int inDestination) =>
        mDestItemsList[inDestination] = [.. mSrcItemsList[inSource]!];

    public void OnItemDrop(string inSource, string inDestination) =>
        OnItemDrop(GetSrcIndexFromName(inSource), GetDestIndexFromName(inDestination));

    public int GetSrcIndexFromName(string inName) => mSrcItemsNameList.IndexOf(inName);

    public int GetDestIndexFromName(string inName) => mDestItemsNameList.IndexOf(inName);

    public bool IsSequenceFilled() => GetSequenceFilledCount() == mDestItemsList.Length;

    public int GetSequenceFilledCount() => mDestItemsList.Count(items => !items!.Contains(Empty));

    public bool IsItemAtCorrectSpot(int inDestination, int inValue) => mDestItemsList[inDestination]!.Contains(inValue);

    public int GetSrcIndexFromDestIndex(int inDestination) =>
        Array.FindIndex(mSrcItemsList, items => items![0] == mDestItemsList[inDestination]![0]);

    /// <summary>Lets items that look the same take each other's places.</summary>
    public void AddMultipleDestToSrctItems(object[] inItems)
    {
        for (var i = 0; i < inItems.Length; i++)
        {
            for (var j = 0; j < inItems.Length; j++)
                if (i != j && CompareObjects(inItems[i], inItems[j]))
                    mSrcItemsList[i]!.Add(j);
            mSrcItemsList[i]!.Sort();
        }
    }

    public void PlayRoundInstructions() => SoundChannel.Play(mPromptVO, Speech.Pool, 0, true, Owner);

    /// <summary>
    /// Reads the row from a question: its texts or, if it has none, its pictures. The right answers fill the gaps in order.
    /// </summary>
    protected void ReadQuestion(Question question)
    {
        // Cancel a hint that was due for the last question.
        EnableHint(!mIsTutorialPlaying);
        mAnswersSequence.Clear();
        mDistractorAssets.Clear();
        mDistractorIDs.Clear();
        mDistractorVOs.Clear();
        mSrcItemsNameList.Clear();
        mDestItemsNameList.Clear();
        var parts = question.Parts ?? [];
        var items = parts.FindAll(part => part.AssetType == nameof(AssetType.Text));
        var isText = items.Count > 0;
        if (!isText)
            items = parts.FindAll(part => part.AssetType == nameof(AssetType.Image));
        var voices = parts.FindAll(part => part.AssetType == nameof(AssetType.Sound) && part.AssetSubType != "VO");
        mItemVOs = new SoundClip?[items.Count];
        var right = new Queue<Answer>((question.Answers ?? []).FindAll(answer => answer.IsCorrectAnswer));
        for (var i = 0; i < items.Count; i++)
        {
            var answer = IsHiddenType(items[i]) && right.Count > 0 ? right.Dequeue() : null;
            mItemVOs[i] = (answer == null ? voices.ElementAtOrDefault(i) : answer.FindPart(AssetType.Sound))?.pVO;
            mAnswersSequence.Add(
                new AnswerSequence
                {
                    pAsset = answer == null ? items[i] : ContentOf(answer),
                    _AnswerID = answer?.Id,
                    _AudioClip = mItemVOs[i],
                    _DisplayType =
                        answer == null ? AnswerSequence.DisplayType.DISPLAY : AnswerSequence.DisplayType.HIDE,
                }
            );
        }
        mReadingVOs = question.GetResults() is { Length: > 0 } results ? results : mItemVOs;
        mSentenceVO = question.GetAttribute("Sentence") is { } sentence ? Library.Load<SoundClip>(sentence) : null;
        foreach (var answer in question.Answers ?? [])
        {
            if (answer.IsCorrectAnswer || ContentOf(answer) is not { } wrong)
                continue;
            mDistractorAssets.Add(wrong);
            mDistractorIDs.Add(answer.Id ?? "");
            mDistractorVOs.Add(answer.FindPart(AssetType.Sound)?.pVO);
        }
    }

    /// <summary>Returns true for a gap: a text that is empty but not null, or a picture without a URL.</summary>
    public static bool IsHiddenType(DEZidaz.Content.Asset inAsset) =>
        inAsset.AssetType == nameof(AssetType.Text) ? inAsset.Description == "" : string.IsNullOrEmpty(inAsset.Url);

    /// <summary>
    /// Returns false for a row that could never be completed, as it has no gap or is too long. The question is then skipped.
    /// </summary>
    protected bool IsPlayable(Question question, int longest = int.MaxValue)
    {
        if (
            mAnswersSequence.Count <= longest
            && mAnswersSequence.Exists(item => item._DisplayType == AnswerSequence.DisplayType.HIDE)
        )
            return true;
        ZVDebug.LogError($"{question.Id}: no row to put in order, skipped");
        return false;
    }

    /// <summary>Spoken name of an item by its ID; the distractors follow the items of the row.</summary>
    protected SoundClip? VoiceOf(int id) =>
        id < 0 ? null
        : id < mItemVOs.Length ? mItemVOs[id]
        : mDistractorVOs.ElementAtOrDefault(id - mItemVOs.Length);

    /// <summary>
    /// Reads out an item of the complete row, and returns the wait for the next one. The first word of a sentence starts the whole sentence.
    /// </summary>
    protected Wait ReadItem(int index)
    {
        if (mSentenceVO == null)
            return mReadingVOs[index] == null ? Wait.Seconds(SilentItemTime) : Speech.Say(mReadingVOs[index]);
        if (index == 0)
            Speech.Say(mSentenceVO);
        if (index == mAnswersSequence.Count - 1)
            return Wait.While(() => Speech.IsSaying(mSentenceVO));
        // A word takes about as long as its letters and two more.
        float TimeOf(AnswerSequence word) => word.pAsset?.Description?.Length + 2 ?? 0;
        return Wait.Seconds(mSentenceVO.Length * TimeOf(mAnswersSequence[index]) / mAnswersSequence.Sum(TimeOf));
    }

    /// <summary>Says the name of an item, unless something else is being spoken.</summary>
    protected static bool SayName(SoundClip? voice) =>
        voice != null && SoundChannel.Play(voice, Speech.Pool, -10, false, null) != null;

    private static DEZidaz.Content.Asset? ContentOf(Answer answer) =>
        answer.FindPart(AssetType.Text) ?? answer.FindPart(AssetType.Image);

    private static void Add(List<int>?[] lists, int index, int value)
    {
        var items = lists[index] ??= [];
        if (value != Empty)
            items.Remove(Empty);
        items.Add(value);
    }
}
