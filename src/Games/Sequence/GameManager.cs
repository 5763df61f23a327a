namespace ZVQMiniGames.Sequence;

/// <summary>
/// What all games share in which things are put in order: which thing lies where, and whether it belongs there. An item's id is the
/// number of the slot where it belongs; -1 marks what is empty.
/// </summary>
public abstract class GameManager : MiniGameManager
{
    protected const int Empty = -1;

    /// <summary>The whole row, said when the answer is shown.</summary>
    public SoundClip? _CorrectSeqVO;

    protected List<int>?[] mDestItemsList = [];
    protected List<int>?[] mSrcItemsList = [];
    protected SoundClip? mPromptVO;
    protected SoundClip?[] mItemVOs = [];
    protected readonly List<string> mSrcItemsNameList = [];
    protected readonly List<string> mDestItemsNameList = [];
    protected readonly List<AnswerSequence> mAnswersSequence = [];
    protected readonly List<DEZidaz.Content.Asset> mDistractorAssets = [];
    protected readonly List<string> mDistractorIDs = [];

    /// <summary>What the wrong things are called.</summary>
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

    /// <summary>Things that look the same may change places.</summary>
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

    /// <summary>Words, or else pictures. The right answers fill the gaps in their order.</summary>
    protected void ReadQuestion(Question question)
    {
        // Help that was due for the last one isn't for this one.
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
        foreach (var answer in question.Answers ?? [])
        {
            if (answer.IsCorrectAnswer || ContentOf(answer) is not { } wrong)
                continue;
            mDistractorAssets.Add(wrong);
            mDistractorIDs.Add(answer.Id ?? "");
            mDistractorVOs.Add(answer.FindPart(AssetType.Sound)?.pVO);
        }
    }

    /// <summary>The child has to find it. A word that was never written is shown as it is.</summary>
    public static bool IsHiddenType(DEZidaz.Content.Asset inAsset) =>
        inAsset.AssetType == nameof(AssetType.Text) ? inAsset.Description == "" : string.IsNullOrEmpty(inAsset.Url);

    /// <summary>A row without a gap, or one that is too long, could never be finished: the next question comes.</summary>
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

    /// <summary>What a thing is called, by its id.</summary>
    protected SoundClip? VoiceOf(int id) =>
        id < 0 ? null
        : id < mItemVOs.Length ? mItemVOs[id]
        : mDistractorVOs.ElementAtOrDefault(id - mItemVOs.Length);

    /// <summary>Says what a thing is called, unless something else is being said.</summary>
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
