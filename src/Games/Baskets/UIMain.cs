namespace ZVQMiniGames.Crates.Balloons;

using System.Collections;
using DEZidaz.Tween;
using Timer = DEZidaz.Util.Timer;

/// <summary>Two balloons with baskets in the sky, and on the ground what belongs into them.</summary>
public class UIMain : UI
{
    /// <summary>Looks of a basket.</summary>
    private const int Right = 0;
    private const int Lit = 1;
    private const int Normal = 2;
    private const int Wrong = 3;

    /// <summary>How the balloon that speaks swells, and seconds for each time. Its basket blinks meanwhile, in milliseconds.</summary>
    private const float HighlightSize = 1.14f;
    private const float HighlightTime = .35f;
    private const float BlinkTime = 250;

    /// <summary>Pixels: where baskets hang, and how far above it they are out of sight. Seconds: for the way, and until the next one follows.</summary>
    private const float Height = 70;
    private const float Away = 700;
    private const float FlyTime = .9f;
    private const float Delay = .15f;

    /// <summary>Pixels by which words and numbers look out further than pictures do, so that none is cut off.</summary>
    private const float WordHeight = 8;

    /// <summary>Pixels: how large things are on the ground.</summary>
    private const float ThingSize = 148;

    private readonly Dictionary<UIWidget, Vector3> mHomes = [];
    private readonly List<UIWidget> mInside = [];
    private readonly Dictionary<string, int> mCorrectAnswerDropOnQuestion = [];
    private readonly Timer mHighlightTimer = new(BlinkTime);

    /// <summary>The baskets, which carry their questions.</summary>
    public UIWidget[] _Questions;
    public UIWidget[] _Answers;

    /// <summary>When something right is in it, lit, as usual, and when something wrong was.</summary>
    public Sprite[] _BasketTextures;

    /// <summary>How balloons sway when they have come.</summary>
    public ClipPlayer[] _BaloonAnimations;

    /// <summary>Copied for each thing that looks out of its basket.</summary>
    public UIWidget _Inside;
    public Vector2 _InsidePlace = new(-58, -78);

    /// <summary>The mill behind the baskets: each thing in its place is wind for it.</summary>
    public SceneObject _Sails;
    public SoundClip? _FlySFX;

    /// <summary>A cloud that comes with the first balloons and goes with the last. It knows what is to be done.</summary>
    public Animator _CloudAnimator;
    public SoundClip _CloudVO;

    private UIWidgetDragDropController mDragDropController = null!;

    /// <summary>The basket whose balloon speaks.</summary>
    private UIWidget? mHighlightItem;

    /// <summary>A finger holds something, and has let go of it.</summary>
    public event Action? _OnItemPicked;
    public event Action? _OnItemDropped;

    /// <summary>What was dropped into which basket, and whether it belongs there.</summary>
    public event Action<UIWidget, UIWidget, bool>? _OnAnswered;

    /// <summary>The number of the basket.</summary>
    public event Action<int>? OnBasketTapped;

    public static bool Belongs(UIWidget answer, UIWidget basket) =>
        ((Question)basket.pData!).Answers!.Exists(other => other.Id == ((Answer)answer.pData!).Id);

    protected override void Start()
    {
        base.Start();
        mHighlightTimer.Elapsed = HighlightTimerHandler;
        mDragDropController = Get<UIWidgetDragDropController>()!;
        mDragDropController.OnWidgetSelected += OnItemPick;
        mDragDropController.OnWidgetDropped += OnItemDrop;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mHighlightTimer.Stop();
        mDragDropController.OnWidgetSelected -= OnItemPick;
        mDragDropController.OnWidgetDropped -= OnItemDrop;
    }

    public void StartHighlightAt(int index)
    {
        StopHighlight();
        mHighlightItem = _Questions[index];
        Tween.ScaleTo(
            mHighlightItem.FindWidget("Shown")!.Owner,
            Vector2.One,
            new Vector2(HighlightSize),
            new TweenParam(HighlightTime, -1, true, EaseType.EaseInOutSine)
        );
        Highlight(mHighlightItem);
        mHighlightTimer.Start();
    }

    public void StopHighlight()
    {
        mHighlightTimer.Stop();
        if (mHighlightItem == null)
            return;
        var shown = mHighlightItem.FindWidget("Shown")!.Owner;
        Tween.Stop(shown);
        shown.Transform.LocalScale = Vector3.One;
        ChangeBasketSpriteAt(mHighlightItem, Normal);
        mHighlightItem = null;
    }

    public void SetQuestion(IReadOnlyList<Question> questions)
    {
        foreach (var thing in mInside)
            RemoveWidget(thing, true);
        mInside.Clear();
        mCorrectAnswerDropOnQuestion.Clear();
        for (var i = 0; i < _Questions.Length; i++)
            Fill(_Questions[i], questions[i]);
        StartRoutine(MoveBaloons(true));
    }

    public void DisplayAnswers(IReadOnlyList<Answer> answers)
    {
        for (var i = 0; i < _Answers.Length; i++)
        {
            mHomes.TryAdd(_Answers[i], _Answers[i].pLocalPosition);
            _Answers[i].pLocalPosition = mHomes[_Answers[i]];
            _Answers[i].pVisible = i < answers.Count;
            if (i < answers.Count)
                Fill(_Answers[i], answers[i]);
        }
    }

    /// <summary>The basket shows for a moment whether it was right: it gives way below the thing, or shakes it off.</summary>
    public IEnumerator Judge(UIWidget basket, bool isRight)
    {
        StopHighlight();
        ChangeBasketSpriteAt(basket, isRight ? Right : Wrong);
        if (isRight)
        {
            // They may still be turning.
            var sails = _Sails.Transform.LocalEuler;
            Tween.RotateLocalTo(
                _Sails,
                sails,
                sails - new Vector3(0, 0, 360),
                new TweenParam(2.4f, EaseType.EaseInOutQuad)
            );
            Tween.ScaleTo(
                basket.Owner,
                new Vector2(1, 1.07f),
                Vector2.One,
                new TweenParam(.7f, .15f, EaseType.EaseOutBounce)
            );
        }
        else
            Tween.RotateLocalTo(
                basket.Owner,
                Vector3.Zero,
                new Vector3(0, 0, 4),
                new TweenParam(.11f, 0, 3, true, EaseType.EaseInOutQuad)
            );
        yield return Wait.Seconds(.8f);
        ChangeBasketSpriteAt(basket, Normal);
    }

    /// <summary>Empty baskets sink into the picture, full ones rise out of it.</summary>
    public IEnumerator MoveBaloons(bool areComing)
    {
        if (!areComing)
            Effects.Play(_FlySFX);
        else if (!_CloudAnimator.GetState().Is("Appear"))
            _CloudAnimator.Trigger("Appear");
        for (var i = 0; i < _Questions.Length; i++)
        {
            var place = _Questions[i].pLocalPosition with { Y = Height };
            var above = place + new Vector3(0, Away, 0);
            // Nobody sees it where it is going before it comes.
            if (areComing)
                _Questions[i].pLocalPosition = above;
            Tween.MoveLocalTo(
                _Questions[i].Owner,
                areComing ? above : place,
                areComing ? place : above,
                new TweenParam(FlyTime, Delay * i, areComing ? EaseType.EaseOutQuad : EaseType.EaseInQuad)
            );
            if (areComing)
                StartRoutine(PlayAnimation(_BaloonAnimations[i]));
        }
        yield return Wait.Seconds(FlyTime + Delay * _Questions.Length);
    }

    /// <summary>No more balloons come.</summary>
    public void OnRoundComplete() => _CloudAnimator.Trigger("Disappear");

    /// <summary>The cloud speaks, but interrupts nobody.</summary>
    public void OnCloudHover(SoundClip clip)
    {
        if (Speech.pIsSpeaking || mDragDropController.pSelectedWidget != null)
            return;
        Tween.ScaleTo(
            _CloudAnimator.Owner,
            Vector2.One,
            new Vector2(HighlightSize),
            new TweenParam(HighlightTime, 0, 4, true, EaseType.EaseInOutSine)
        );
        Speech.Say(clip);
    }

    protected override void OnHover(UIWidget widget, bool isHovering, PointerEvent eventData)
    {
        base.OnHover(widget, isHovering, eventData);
        if (isHovering && widget.Owner == _CloudAnimator.Owner)
            OnCloudHover(_CloudVO);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (Array.IndexOf(_Questions, widget) is >= 0 and var basket)
            OnBasketTapped?.Invoke(basket);
    }

    private void OnItemPick(UIWidget answer)
    {
        // It may still be on its way home.
        Tween.Stop(answer.Owner);
        StartRoutine(Hold());
        Speech.Say((answer.pData as Answer).FindPart(AssetType.Sound)?.pVO);
    }

    /// <summary>Nothing else can be touched while a finger holds something; what was only tapped lies in the hand and stops nobody.</summary>
    private IEnumerator Hold()
    {
        _OnItemPicked?.Invoke();
        SetAnswerInteractiveState(false);
        yield return Wait.While(() =>
            mDragDropController.pSelectedWidget != null && !mDragDropController.pTaps.pIsInHand
        );
        SetAnswerInteractiveState(true);
        _OnItemDropped?.Invoke();
    }

    private void SetAnswerInteractiveState(bool isInteractive)
    {
        foreach (var answer in _Answers)
            answer.pState = isInteractive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
    }

    private void OnItemDrop(UIWidget? answer, UIWidget? target, Vector3 from)
    {
        if (answer == null || answer.pData is not Answer)
            return;
        if (FindBasket(answer) is not { } basket)
        {
            ResetDragItem(answer);
            return;
        }
        var isRight = Belongs(answer, basket);
        _OnAnswered?.Invoke(answer, basket, isRight);
        if (isRight)
            DropDragItemAtBaloon(answer, basket);
        else
            ResetDragItem(answer);
    }

    /// <summary>The basket below a thing, or right beside it: small hands let go early. It may still be on its way down.</summary>
    private UIWidget? FindBasket(UIWidget answer)
    {
        var near = _Questions.MinBy(basket => MathF.Abs(basket.pLocalPosition.X - answer.pLocalPosition.X))!;
        return
            MathF.Abs(near.pLocalPosition.X - answer.pLocalPosition.X) < 190
            && MathF.Abs(Height - answer.pLocalPosition.Y) < 290
            ? near
            : null;
    }

    private void ResetDragItem(UIWidget answer) => answer.Owner.GlideLocalTo(mHomes[answer], .3f);

    /// <summary>It falls in, and looks out: to the left and to the right by turns.</summary>
    private void DropDragItemAtBaloon(UIWidget answer, UIWidget basket)
    {
        var question = ((Question)basket.pData!).Id!;
        var count = mCorrectAnswerDropOnQuestion[question] =
            mCorrectAnswerDropOnQuestion.GetValueOrDefault(question) + 1;
        var thing = _Inside.Duplicate();
        thing.Owner.Active = true;
        AddWidget(thing);
        ((Base)answer.pData!).ShowOn(thing);
        thing.Owner.SetParent(basket.Owner, false);
        // Behind the wicker.
        thing.Owner.SiblingIndex = 1;
        var place = new Vector3(
            count % 2 == 0 ? -_InsidePlace.X : _InsidePlace.X,
            _InsidePlace.Y + (thing.pText.Length > 0 ? WordHeight : 0),
            0
        );
        mInside.Add(thing);
        thing.pPosition = answer.pPosition;
        Tween.MoveLocalTo(thing.Owner, thing.pLocalPosition, place, new TweenParam(.45f, EaseType.EaseOutBounce));
        Tween.ScaleTo(
            thing.Owner,
            new Vector2(ThingSize / thing.pRectTransform!.Size.X),
            Vector2.One,
            new TweenParam(.2f, EaseType.EaseOutQuad)
        );
        answer.pVisible = false;
        answer.pData = null;
    }

    private void HighlightTimerHandler(Timer.TimerData data)
    {
        if (mHighlightItem != null)
            Highlight(mHighlightItem);
    }

    private void Highlight(UIWidget basket) =>
        ChangeBasketSpriteAt(basket, basket.pSprite == _BasketTextures[Lit] ? Normal : Lit);

    private void ChangeBasketSpriteAt(UIWidget basket, int look) => basket.pSprite = _BasketTextures[look];

    private static IEnumerator PlayAnimation(ClipPlayer animation)
    {
        yield return Wait.Seconds(Chance.Range(0f, 1));
        animation.Play();
    }

    private static void Fill(UIWidget widget, Base content)
    {
        widget.pData = content;
        content.ShowOn(widget.FindWidget("Shown")!);
    }
}
