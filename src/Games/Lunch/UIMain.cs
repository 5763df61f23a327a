namespace ZVQMiniGames.Sorting.LunchBox;

using System.Collections;
using DEZidaz.Tween;

/// <summary>A kitchen counter: the tin with its three places, and below it the row where things lie at first.</summary>
public class UIMain : UI
{
    public const int Places = 3;

    private const string Draggable = "Draggable";
    private const float FlyTime = .3f;

    public Template _Template;

    /// <summary>Each lights up green or red behind its thing.</summary>
    public UIWidget[] mLunchBoxItems;
    public SceneObject[] _BottomRowPositionMarkers;
    public UIWidget pDoneButton;
    public UIWidget? _Task;
    public Sprite _Right, _Wrong;

    private readonly UIWidget?[] mLunchBoxSlotItems = new UIWidget?[Places], mBottomRowItems = new UIWidget?[Places];
    private UIWidget[] mItems = [];

    public event Action? OnDone;

    /// <summary>What is to be done, drawn and written.</summary>
    public void ShowTask(List<DEZidaz.Content.Asset>? prompt)
    {
        if (_Task == null || prompt?.Find(part => part.AssetType == nameof(AssetType.Text)) is not { } words) return;
        (_Task.Owner.Active, _Task.pText, _Task.pSprite) = (true, words.Description ?? "", prompt.Find(part => part.AssetType == nameof(AssetType.Image))?.pTexture.OrNull()?.ToSprite(Vector2.Zero));
    }

    /// <summary>New things, dealt into the row; their order is the right one.</summary>
    public void SetAnswers(List<Answer> answers)
    {
        foreach (var item in mItems) RemoveWidget(item, true);
        Array.Clear(mLunchBoxSlotItems);
        StopDisplayingAnswerAnimForAllLunchboxes();
        int[] order = [0, 1, 2];
        // Nothing to do is no task.
        do Utilities.Shuffle(order);
        while (order is [0, 1, 2]);
        mItems = [.. answers.Select(answer =>
        {
            var item = _Template.Copy().Get<UIWidget>()!;
            AddWidget(item);
            (item.Name, item.pData, item.Owner.Tag, item.pTexture) = (answer.Name ?? "", answer, Draggable, answer.GetPicture());
            return item;
        })];
        for (var i = 0; i < Places; i++)
        {
            var item = mBottomRowItems[i] = mItems[order[i]];
            item.pPosition = _BottomRowPositionMarkers[i].Transform.Position;
            Tween.ScaleTo(item.Owner, new Vector2(.1f), Vector2.One, new TweenParam(.35f, .1f * i, EaseType.EaseOutBack));
        }
        LockItems(false);
    }

    public bool AreLunchBoxesFull() => Array.TrueForAll(mLunchBoxSlotItems, item => item != null);

    public bool IsRight(int place) => mLunchBoxSlotItems[place] == mItems[place];

    public bool IsCorrectSequence() => Enumerable.Range(0, Places).All(IsRight);

    /// <summary>The next place that is empty or wrong, and what belongs there or doesn't.</summary>
    public (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (mItems.Length == 0 || mItems[0].pState != WidgetState.INTERACTIVE) return null;
        if (AreLunchBoxesFull()) return (pDoneButton.Owner, null);
        var place = Array.FindIndex(mLunchBoxSlotItems, item => item == null);
        var item = isRight ? mItems[place] : mItems.FirstOrDefault(one => one != mItems[place] && mBottomRowItems.Contains(one));
        if (item == null) item = Array.Find(mBottomRowItems, one => one != null);
        return item == null ? null : (item.Owner, mLunchBoxItems[place].Owner);
    }

    public SceneObject? FindPlaceFor(UIWidget item)
    {
        var place = Array.FindIndex(mLunchBoxItems, box => Covers(box, item));
        if (place < 0 || mLunchBoxSlotItems[place] != null) place = Array.FindIndex(mLunchBoxSlotItems, one => one == null);
        return place < 0 ? null : mLunchBoxItems[place].Owner;
    }

    public void OnItemPick(UIWidget item)
    {
        item.Owner.MoveToFront();
        Tween.Stop(item.Owner);
        item.pLocalScale = Vector3.One;
        TakeOut(item);
        pDoneButton.pState = WidgetState.DISABLED;
    }

    /// <summary>Into the place below it, from which another thing goes back to the row.</summary>
    public void OnItemDrop(UIWidget item)
    {
        var place = Array.FindIndex(mLunchBoxItems, box => Covers(box, item));
        if (place < 0)
        {
            DropItemOnBackGround(item);
            return;
        }
        if (mLunchBoxSlotItems[place] != null) DropItemOnBackGround(mLunchBoxSlotItems[place]!);
        mLunchBoxSlotItems[place] = item;
        Fly(item, mLunchBoxItems[place].pPosition);
        pDoneButton.pState = AreLunchBoxesFull() ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    public void HighlightRightAndWrongAnswersInLunchBoxs()
    {
        LockItems(true);
        for (var i = 0; i < Places; i++) Light(i, IsRight(i));
    }

    /// <summary>What was wrong goes back to the row; the child may try again.</summary>
    public void PruneWrongAnswersFromLunchBoxes()
    {
        for (var i = 0; i < Places; i++)
            if (!IsRight(i)) DropItemOnBackGround(mLunchBoxSlotItems[i]!);
        StopDisplayingAnswerAnimForAllLunchboxes();
        LockItems(false);
    }

    public void RearrangeAllItemsIntoCorrectLunchBoxes()
    {
        for (var i = 0; i < Places; i++)
        {
            mLunchBoxSlotItems[i] = mItems[i];
            Fly(mItems[i], mLunchBoxItems[i].pPosition);
            Light(i, true);
        }
    }

    /// <summary>Each thing says its name in turn.</summary>
    public IEnumerator ReadOut()
    {
        foreach (var item in mItems)
        {
            Tween.ScaleTo(item.Owner, new Vector2(1.2f), Vector2.One, new TweenParam(.35f, EaseType.EaseOutQuad));
            var voice = ((Answer)item.pData!).FindPart(AssetType.Sound)?.pVO;
            if (voice == null) yield return Wait.Seconds(.3f);
            else yield return Speech.Say(voice);
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == pDoneButton) OnDone?.Invoke();
    }

    private static bool Covers(UIWidget box, UIWidget item)
    {
        var (way, half) = (Vector3.Abs(item.pPosition - box.pPosition), box.pRectTransform!.Size / 2);
        return way.X < half.X && way.Y < half.Y;
    }

    private void DropItemOnBackGround(UIWidget item)
    {
        TakeOut(item);
        var place = Array.FindIndex(mBottomRowItems, one => one == null);
        mBottomRowItems[place] = item;
        Fly(item, _BottomRowPositionMarkers[place].Transform.Position);
    }

    private void TakeOut(UIWidget item)
    {
        if (Array.IndexOf(mLunchBoxSlotItems, item) is >= 0 and var box) mLunchBoxSlotItems[box] = null;
        if (Array.IndexOf(mBottomRowItems, item) is >= 0 and var row) mBottomRowItems[row] = null;
    }

    private void LockItems(bool isLocked)
    {
        foreach (var item in mItems) item.pState = isLocked ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
        pDoneButton.pState = WidgetState.DISABLED;
    }

    private void Light(int place, bool isRight)
    {
        (mLunchBoxItems[place].pSprite, mLunchBoxItems[place].pAlpha) = (isRight ? _Right : _Wrong, 1);
        if (!isRight) Tween.RotateLocalTo(mLunchBoxSlotItems[place]!.Owner, new Vector3(0, 0, -6), new Vector3(0, 0, 6), new TweenParam(.12f, 0, 4, true, EaseType.EaseInOutSine, _ => Straighten()));
    }

    private void Straighten()
    {
        foreach (var item in mItems) item.Transform.LocalEuler = Vector3.Zero;
    }

    private void StopDisplayingAnswerAnimForAllLunchboxes()
    {
        foreach (var box in mLunchBoxItems) box.pAlpha = 0;
    }

    private static void Fly(UIWidget item, Vector3 place) => Tween.MoveTo(item.Owner, item.pPosition, place, new TweenParam(FlyTime, EaseType.EaseOutBack));
}
