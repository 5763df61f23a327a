namespace ZVQMiniGames.Crates.Balloons;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Two balloons with baskets in the sky, and on the ground what belongs into them.</summary>
public class UIMain : UI
{
    /// <summary>How the balloon that speaks swells, and seconds for each time.</summary>
    private const float HighlightSize = 1.14f, HighlightTime = .35f;

    /// <summary>Pixels: where baskets hang, and how far above it they are out of sight. Seconds: for the way, and until the next one follows.</summary>
    private const float Height = 70, Away = 700, FlyTime = .9f, Delay = .15f;

    private readonly Dictionary<UIWidget, Vector3> mHomes = [];
    private readonly List<UIWidget> mInside = [];

    /// <summary>The baskets, which carry their questions.</summary>
    public UIWidget[] _Questions;
    public UIWidget[] _Answers;

    /// <summary>Copied for each thing that looks out of its basket.</summary>
    public UIWidget _Inside;
    public Vector2 _InsidePlace = new(-58, -78);

    /// <summary>The mill behind the baskets: each thing in its place is wind for it.</summary>
    public SceneObject _Sails;
    public SoundClip? _FlySFX;
    public Sprite _BasketStill, _BasketRight, _BasketWrong;

    /// <summary>What the balloon that speaks shows.</summary>
    private SceneObject? mHighlightItem;

    /// <summary>Its number.</summary>
    public event Action<int>? OnBasketTapped;

    public void StartHighlightAt(int index)
    {
        StopHighlight();
        mHighlightItem = _Questions[index].FindWidget("Shown")!.Owner;
        Tween.ScaleTo(mHighlightItem, Vector2.One, new Vector2(HighlightSize), new TweenParam(HighlightTime, -1, true, EaseType.EaseInOutSine));
    }

    public void StopHighlight()
    {
        if (mHighlightItem == null) return;
        Tween.Stop(mHighlightItem);
        mHighlightItem.Transform.LocalScale = Vector3.One;
        mHighlightItem = null;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (Array.IndexOf(_Questions, widget) is >= 0 and var basket) OnBasketTapped?.Invoke(basket);
    }

    public void SetQuestion(IReadOnlyList<Question> questions)
    {
        foreach (var thing in mInside) RemoveWidget(thing, true);
        mInside.Clear();
        for (var i = 0; i < _Questions.Length; i++) Fill(_Questions[i], questions[i]);
        StartRoutine(MoveBaloons(true));
    }

    public void DisplayAnswers(IReadOnlyList<Answer> answers)
    {
        for (var i = 0; i < _Answers.Length; i++)
        {
            mHomes.TryAdd(_Answers[i], _Answers[i].pLocalPosition);
            _Answers[i].pLocalPosition = mHomes[_Answers[i]];
            _Answers[i].pVisible = i < answers.Count;
            if (i < answers.Count) Fill(_Answers[i], answers[i]);
        }
    }

    /// <summary>The basket below a thing, or right beside it: small hands let go early.</summary>
    public UIWidget? FindBasket(UIWidget answer)
    {
        var near = _Questions.MinBy(basket => MathF.Abs(basket.pPosition.X - answer.pPosition.X))!;
        var way = near.pPosition - answer.pPosition;
        return MathF.Abs(way.X) < 190 && MathF.Abs(way.Y) < 290 ? near : null;
    }

    public void ResetDragItem(UIWidget answer) =>
        Tween.MoveLocalTo(answer.Owner, answer.pLocalPosition, mHomes[answer], new TweenParam(.3f, EaseType.EaseOutQuad));

    /// <summary>It falls in, and looks out.</summary>
    public void DropDragItemAtBaloon(UIWidget answer, UIWidget basket)
    {
        var thing = _Inside.Duplicate();
        thing.Owner.Active = true;
        AddWidget(thing);
        Show(thing, (Base)answer.pData!);
        thing.Owner.SetParent(basket.Owner, false);
        // Behind the wicker.
        thing.Owner.SiblingIndex = 1;
        var place = new Vector3(_InsidePlace, 0);
        if (mInside.Exists(other => other.Owner.Parent == basket.Owner)) place.X = -place.X;
        mInside.Add(thing);
        Tween.MoveLocalTo(thing.Owner, place + new Vector3(0, 90, 0), place, new TweenParam(.45f, EaseType.EaseOutBounce));
        answer.pVisible = false;
        answer.pData = null;
    }

    /// <summary>The basket shows for a moment whether it was right: it gives way below the thing, or shakes it off.</summary>
    public IEnumerator Judge(UIWidget basket, bool isRight)
    {
        basket.pSprite = isRight ? _BasketRight : _BasketWrong;
        if (isRight)
        {
            Tween.RotateLocalTo(_Sails, Vector3.Zero, new Vector3(0, 0, -360), new TweenParam(2.4f, EaseType.EaseInOutQuad));
            Tween.ScaleTo(basket.Owner, new Vector2(1, 1.07f), Vector2.One, new TweenParam(.7f, .15f, EaseType.EaseOutBounce));
        }
        else Tween.RotateLocalTo(basket.Owner, Vector3.Zero, new Vector3(0, 0, 4), new TweenParam(.11f, 0, 3, true, EaseType.EaseInOutQuad));
        yield return Wait.Seconds(.8f);
        basket.pSprite = _BasketStill;
    }

    /// <summary>Empty baskets sink into the picture, full ones rise out of it.</summary>
    public IEnumerator MoveBaloons(bool areComing)
    {
        if (!areComing) Effects.Play(_FlySFX);
        for (var i = 0; i < _Questions.Length; i++)
        {
            var place = _Questions[i].pLocalPosition with { Y = Height };
            var above = place + new Vector3(0, Away, 0);
            Tween.MoveLocalTo(_Questions[i].Owner, areComing ? above : place, areComing ? place : above, new TweenParam(FlyTime, Delay * i, areComing ? EaseType.EaseOutQuad : EaseType.EaseInQuad));
        }
        yield return Wait.Seconds(FlyTime + Delay * _Questions.Length);
    }

    private static void Fill(UIWidget widget, Base content)
    {
        widget.pData = content;
        Show(widget.FindWidget("Shown")!, content);
    }

    private static void Show(UIWidget shown, Base content)
    {
        var picture = content.GetPicture();
        shown.pText = picture == null ? content.GetText() : "";
        shown.pTexture = picture;
        shown.pTextureColor = picture == null ? Color.Clear : Color.White;
    }
}
