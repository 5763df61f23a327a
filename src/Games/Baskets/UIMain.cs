namespace ZVQMiniGames.Crates.Balloons;

using System.Collections;
using DEZidaz.Tween;
using Timer = DEZidaz.Util.Timer;

/// <summary>Screen of the basket game: two balloons with baskets, and the things to sort on the ground.</summary>
public class UIMain : UI
{
    /// <summary>Indices into <see cref="_BasketTextures"/>.</summary>
    private const int Right = 0;
    private const int Lit = 1;
    private const int Normal = 2;
    private const int Wrong = 3;

    /// <summary>Scale to which the speaking balloon pulses.</summary>
    private const float HighlightSize = 1.14f;

    /// <summary>Duration of half a pulse, in seconds.</summary>
    private const float HighlightTime = .35f;

    /// <summary>Interval at which its basket blinks, in milliseconds.</summary>
    private const float BlinkTime = 250;

    /// <summary>Height at which the baskets hang, in pixels.</summary>
    private const float Height = 70;

    /// <summary>Distance above that height at which they are off screen, in pixels.</summary>
    private const float Away = 700;

    /// <summary>Duration of a balloon's flight in or out, in seconds.</summary>
    private const float FlyTime = .9f;

    /// <summary>Delay before the next balloon follows, in seconds.</summary>
    private const float Delay = .15f;

    /// <summary>Additional height at which words and numbers stick out of a basket, in pixels, so that they aren't cut off.</summary>
    private const float WordHeight = 8;

    /// <summary>Size of things on the ground, in pixels.</summary>
    private const float ThingSize = 148;

    private readonly Dictionary<UIWidget, Vector3> mHomes = [];
    private readonly List<UIWidget> mInside = [];
    private readonly Dictionary<string, int> mCorrectAnswerDropOnQuestion = [];
    private readonly Timer mHighlightTimer = new(BlinkTime);

    /// <summary>The baskets; <c>pData</c> of each holds its question.</summary>
    public UIWidget[] _Questions;
    public UIWidget[] _Answers;

    /// <summary>Basket sprites: after a right answer, highlighted, normal, after a wrong answer.</summary>
    public Sprite[] _BasketTextures;

    /// <summary>Swaying animations, started when the balloons arrive.</summary>
    public ClipPlayer[] _BaloonAnimations;

    /// <summary>Copied for each sorted thing that sticks out of its basket.</summary>
    public UIWidget _Inside;
    public Vector2 _InsidePlace = new(-58, -78);

    /// <summary>Sails of the windmill in the background; they turn once for each right answer.</summary>
    public SceneObject _Sails;
    public SoundClip? _FlySFX;

    /// <summary>Cloud that appears with the first balloons and leaves after the last. Touching it repeats the instructions.</summary>
    public Animator _CloudAnimator;
    public SoundClip _CloudVO;

    private UIWidgetDragDropController mDragDropController = null!;

    /// <summary>The basket whose balloon is speaking, if any.</summary>
    private UIWidget? mHighlightItem;

    /// <summary>Raised when a thing is picked up.</summary>
    public event Action? _OnItemPicked;

    /// <summary>Raised when the finger lets go of it.</summary>
    public event Action? _OnItemDropped;

    /// <summary>Raised with the dropped thing, its basket and whether it belongs there.</summary>
    public event Action<UIWidget, UIWidget, bool>? _OnAnswered;

    /// <summary>Raised with the index of the basket.</summary>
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

    /// <summary>Animates the basket's reaction: it gives way under a right thing and shakes off a wrong one.</summary>
    public IEnumerator Judge(UIWidget basket, bool isRight)
    {
        StopHighlight();
        ChangeBasketSpriteAt(basket, isRight ? Right : Wrong);
        if (isRight)
        {
            // Start at the current angle, as the sails may still be turning.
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

    /// <summary>Flies the balloons in with empty baskets, or away with full ones.</summary>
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
            // The tween may start with a delay; until then the balloon must not be seen at its target.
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

    /// <summary>Called after the last question: the cloud leaves.</summary>
    public void OnRoundComplete() => _CloudAnimator.Trigger("Disappear");

    /// <summary>Speaks the cloud's line, unless another voice is speaking or a thing is being dragged.</summary>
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
        // It may still be gliding back to its place.
        Tween.Stop(answer.Owner);
        StartRoutine(Hold());
        Speech.Say((answer.pData as Answer).FindPart(AssetType.Sound)?.pVO);
    }

    /// <summary>
    /// Locks all things while a finger holds one. A thing that was only tapped stays picked up without locking the others.
    /// </summary>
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

    /// <summary>Locks all things, or unlocks those that haven't faded.</summary>
    private void SetAnswerInteractiveState(bool isInteractive)
    {
        foreach (var answer in _Answers)
            answer.pState =
                isInteractive && answer.Get<CanvasGroup>().OrNull() is not { Alpha: < 1 }
                    ? WidgetState.INTERACTIVE
                    : WidgetState.NOT_INTERACTIVE;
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

    /// <summary>
    /// Returns the basket below a dropped thing, or null. The margin is generous, as small hands let go early; only below the baskets it
    /// isn't, where things pass on their way to the other one. A basket that is still arriving counts as if it were there.
    /// </summary>
    private UIWidget? FindBasket(UIWidget answer)
    {
        var near = _Questions.MinBy(basket => MathF.Abs(basket.pLocalPosition.X - answer.pLocalPosition.X))!;
        return
            MathF.Abs(near.pLocalPosition.X - answer.pLocalPosition.X) < 190
            && MathF.Abs(Height - answer.pLocalPosition.Y) < 240
            ? near
            : null;
    }

    private void ResetDragItem(UIWidget answer) => answer.Owner.GlideLocalTo(mHomes[answer], .3f);

    /// <summary>Drops a thing into its basket, where it sticks out on the left or right by turns.</summary>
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
        // Drawn behind the front of the basket. The cords would cross out letters and minus signs, so words are in front.
        if (thing.pText.Length == 0)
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
