namespace ZVQMiniGames.Sorting.LunchBox;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Screen of the lunch box game: a kitchen counter with a tin, which has three places, and the row in which the things lie at first.
/// </summary>
public class UIMain : UI
{
    public const int Places = 3;

    private const float FlyTime = .3f;

    private static readonly string[] Boxes = ["LunchboxLeft", "LunchboxMiddle", "LunchboxRight"];

    public GameManager _GameManager;
    public Template _Template;

    /// <summary>Places in the row.</summary>
    public SceneObject[] _BottomRowPositionMarkers;

    /// <summary>Places in the tin.</summary>
    public SceneObject[] _TopRowPositionMarkers;
    public UIWidget? _Task;
    public Sprite _Right;
    public Sprite _Wrong;

    /// <summary>Lights behind the places in the tin, which turn green or red.</summary>
    private UIWidget[] mLunchBoxItems = [];

    private readonly UIWidget?[] mLunchBoxSlotItems = new UIWidget?[Places];
    private readonly UIWidget?[] mBottomRowItems = new UIWidget?[Places];

    /// <summary>The things in their right order.</summary>
    private UIWidget[] mCurrentContent = [];

    /// <summary>Number of mistakes with this question.</summary>
    private int mNumberOfAttemps;

    public UIWidget pDoneButton { get; private set; } = null!;

    public UIWidgetDragDropController pDragDropController { get; private set; } = null!;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mLunchBoxItems = Array.ConvertAll(Boxes, name => FindWidget(name)!);
        pDoneButton = FindWidget("DoneButton")!;
        pDragDropController = Get<UIWidgetDragDropController>()!;
        pDragDropController.OnWidgetSelected += OnItemPick;
        pDragDropController.OnWidgetDropped += OnItemDrop;
    }

    protected override void OnDestroy()
    {
        pDragDropController.OnWidgetSelected -= OnItemPick;
        pDragDropController.OnWidgetDropped -= OnItemDrop;
        base.OnDestroy();
    }

    /// <summary>Shows the task as a picture and a text.</summary>
    public void ShowTask(List<DEZidaz.Content.Asset>? prompt)
    {
        if (_Task == null || prompt?.Find(part => part.AssetType == nameof(AssetType.Text)) is not { } words)
            return;
        _Task.Owner.Active = true;
        _Task.pText = words.Description ?? "";
        _Task.pSprite = prompt
            .Find(part => part.AssetType == nameof(AssetType.Image))
            ?.pTexture.OrNull()
            ?.ToSprite(Vector2.Zero);
    }

    /// <summary>Creates new things and deals them into the row. The answers come in their right order.</summary>
    public void SetAnswers(List<Answer> answers)
    {
        InitialSlotSetUp();
        mCurrentContent =
        [
            .. answers.Select(answer =>
            {
                var item = _Template.Copy().Get<UIWidget>()!;
                AddWidget(item);
                item.Name = answer.Name ?? "";
                item.pData = answer;
                item.Owner.Tag = pDragDropController._DragableObjectTag;
                item.pTexture = answer.GetPicture();
                return item;
            }),
        ];
        SetUpContent();
        LockItems(false);
    }

    public bool AreLunchBoxesFull() => Array.TrueForAll(mLunchBoxSlotItems, item => item != null);

    public bool IsCorrectSequence() => mLunchBoxSlotItems.SequenceEqual(mCurrentContent);

    /// <summary>Suggests a thing for the next empty place, or the done button if there is none.</summary>
    public (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (!pIsOpen)
            return null;
        if (AreLunchBoxesFull())
            return (pDoneButton.Owner, null);
        var place = Array.IndexOf(mLunchBoxSlotItems, null);
        var item = isRight
            ? mCurrentContent[place]
            : mCurrentContent.FirstOrDefault(one => one != mCurrentContent[place] && mBottomRowItems.Contains(one));
        if (item == null)
            item = Array.Find(mBottomRowItems, one => one != null);
        return item == null ? null : (item.Owner, mLunchBoxItems[place].Owner);
    }

    /// <summary>If the tin is full but wrong, returns the first thing that has to go back, and a place for it in the row.</summary>
    public (SceneObject What, SceneObject? Where)? FindWrong()
    {
        if (!pIsOpen || !AreLunchBoxesFull() || IsCorrectSequence())
            return null;
        var wrong = Array.Find(mLunchBoxSlotItems, item => !IsRight(item));
        return (wrong!.Owner, _BottomRowPositionMarkers[FindOpenBottomSlot()]);
    }

    public SceneObject? FindPlaceFor(UIWidget item)
    {
        var place = Array.FindIndex(mLunchBoxItems, box => UIUtility.IsInside(box.pRectTransform!, item.pPosition));
        if (place < 0 || mLunchBoxSlotItems[place] != null)
            place = Array.IndexOf(mLunchBoxSlotItems, null);
        return place < 0 ? null : mLunchBoxItems[place].Owner;
    }

    /// <summary>Returns wrong things to the row, so that the child can try again.</summary>
    public void PruneWrongAnswersFromLunchBoxes()
    {
        foreach (var item in mLunchBoxSlotItems.ToArray())
            if (!IsRight(item))
                DropItemOnBackGround(item!, -1);
        ClearMarks();
        LockItems(false);
    }

    public void RearrangeAllItemsIntoCorrectLunchBoxes()
    {
        for (var box = 0; box < Places; box++)
            DropDragItemOnSlot(mCurrentContent[box], mLunchBoxSlotItems, box);
        MarkAnswers();
    }

    /// <summary>Routine (a coroutine) in which each thing says its name in turn.</summary>
    public IEnumerator ReadOut()
    {
        foreach (var item in mCurrentContent)
        {
            Tween.ScaleTo(item.Owner, new Vector2(1.2f), Vector2.One, new TweenParam(.35f, EaseType.EaseOutQuad));
            var voice = ((Answer)item.pData!).FindPart(AssetType.Sound)?.pVO;
            if (voice == null)
                yield return Wait.Seconds(.3f);
            else
                yield return Speech.Say(voice);
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == pDoneButton)
            CheckIfSequenceIsCorrect();
    }

    /// <summary>True while things can be moved.</summary>
    private bool pIsOpen => mCurrentContent.Length > 0 && mCurrentContent[0].pState == WidgetState.INTERACTIVE;

    private void InitialSlotSetUp()
    {
        foreach (var item in mCurrentContent)
            RemoveWidget(item, true);
        Array.Clear(mLunchBoxSlotItems);
        Array.Clear(mBottomRowItems);
        ClearMarks();
        mNumberOfAttemps = 0;
    }

    private void SetUpContent()
    {
        var dealt = Utilities.Deal(mCurrentContent);
        for (var i = 0; i < Places; i++)
        {
            mBottomRowItems[i] = dealt[i];
            dealt[i].pPosition = _BottomRowPositionMarkers[i].Transform.Position;
            dealt[i].Owner.PopIn(.1f * i);
        }
    }

    private void OnItemPick(UIWidget item)
    {
        _GameManager.OnItemPick((Answer)item.pData!);
        item.Owner.MoveToFront();
        Tween.Stop(item.Owner);
        item.pLocalScale = Vector3.One;
        if (!TakeOut(item))
            return;
        pDoneButton.pState = WidgetState.DISABLED;
        _GameManager.SetDefaultIdleManager();
    }

    /// <summary>Called when a thing is dropped. Outside the window there is nothing below it; then it takes the first free place.</summary>
    private void OnItemDrop(UIWidget? item, UIWidget? below, Vector3 from)
    {
        if (item == null)
            return;
        var box =
            below == null
                ? Array.IndexOf(mLunchBoxSlotItems, null)
                : Math.Max(Array.IndexOf(mLunchBoxItems, below), Array.IndexOf(mLunchBoxSlotItems, below));
        if (box >= 0)
            DropItemOnLunchBox(item, box);
        else
            DropItemOnBackGround(item, below == null ? -1 : Array.IndexOf(mBottomRowItems, below));
        _GameManager.OnItemDrop();
    }

    /// <summary>
    /// Puts a thing into the tin. If the place is taken, a touch screen sends the thing back to the row; a mouse picks the other one up.
    /// </summary>
    private void DropItemOnLunchBox(UIWidget item, int box)
    {
        var other = mLunchBoxSlotItems[box];
        if (other != null && Platform.IsMobile())
        {
            DropItemOnBackGround(item, -1);
            return;
        }
        DropDragItemOnSlot(item, mLunchBoxSlotItems, box);
        pDragDropController.AttachWidgetToPointer(other, pDragDropController.pPrevPointerID);
        if (!AreLunchBoxesFull())
            return;
        pDoneButton.pState = WidgetState.INTERACTIVE;
        _GameManager.OnLunchBoxFull();
    }

    /// <param name="slot">Place in the row, where a mouse picks up the thing that it replaces; -1 for the first free one.</param>
    private void DropItemOnBackGround(UIWidget item, int slot)
    {
        TakeOut(item);
        if (slot < 0 || Platform.IsMobile())
            slot = FindOpenBottomSlot();
        var other = mBottomRowItems[slot];
        DropDragItemOnSlot(item, mBottomRowItems, slot);
        pDragDropController.AttachWidgetToPointer(other, pDragDropController.pPrevPointerID);
    }

    private void DropDragItemOnSlot(UIWidget item, UIWidget?[] row, int slot)
    {
        row[slot] = item;
        Tween.MoveTo(
            item.Owner,
            item.pPosition,
            (row == mBottomRowItems ? _BottomRowPositionMarkers : _TopRowPositionMarkers)[slot].Transform.Position,
            new TweenParam(FlyTime, EaseType.EaseOutBack)
        );
    }

    private int FindOpenBottomSlot() => Array.IndexOf(mBottomRowItems, null);

    private void CheckIfSequenceIsCorrect()
    {
        MarkAnswers();
        _GameManager.OnSequencePlaced(IsCorrectSequence(), mNumberOfAttemps++);
    }

    private void MarkAnswers()
    {
        LockItems(true);
        for (var i = 0; i < Places; i++)
        {
            var item = mLunchBoxSlotItems[i]!;
            var isRight = IsRight(mLunchBoxSlotItems[i]);
            mLunchBoxItems[i].pSprite = isRight ? _Right : _Wrong;
            mLunchBoxItems[i].pAlpha = 1;
            if (!isRight)
                Tween.RotateLocalTo(
                    item.Owner,
                    new Vector3(0, 0, -6),
                    new Vector3(0, 0, 6),
                    new TweenParam(.12f, 0, 4, true, EaseType.EaseInOutSine, _ =>
                        item.Transform.LocalEuler = Vector3.Zero
                    )
                );
        }
    }

    private bool IsRight(UIWidget? item) =>
        Array.IndexOf(mLunchBoxSlotItems, item) == Array.IndexOf(mCurrentContent, item);

    /// <summary>Takes a thing off its place. Returns true if it was in the tin.</summary>
    private bool TakeOut(UIWidget item)
    {
        if (Array.IndexOf(mBottomRowItems, item) is >= 0 and var row)
            mBottomRowItems[row] = null;
        if (Array.IndexOf(mLunchBoxSlotItems, item) is not (>= 0 and var box))
            return false;
        mLunchBoxSlotItems[box] = null;
        return true;
    }

    private void LockItems(bool isLocked)
    {
        foreach (var item in mCurrentContent)
            item.pState = isLocked ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
        pDoneButton.pState = WidgetState.DISABLED;
    }

    private void ClearMarks()
    {
        foreach (var box in mLunchBoxItems)
            box.pAlpha = 0;
    }
}
