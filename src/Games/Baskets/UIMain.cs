namespace ZVQMiniGames.Crates.Balloons;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Two balloons with baskets in the sky, and on the ground what belongs into them.</summary>
public class UIMain : UI
{
    private readonly Dictionary<UIWidget, Vector3> mHomes = [];

    /// <summary>The baskets, which carry their questions.</summary>
    public UIWidget[] _Questions;
    public UIWidget[] _Answers;
    public Sprite _BasketStill, _BasketRight, _BasketWrong;

    public void SetQuestion(IReadOnlyList<Question> questions)
    {
        for (var i = 0; i < _Questions.Length; i++)
        {
            Fill(_Questions[i], questions[i]);
            var place = _Questions[i].pLocalPosition with { Y = 70 };
            Tween.MoveLocalTo(_Questions[i].Owner, place + new Vector3(0, 700, 0), place, new TweenParam(1, .2f * i, EaseType.EaseOutQuad));
        }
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

    /// <summary>The basket shows for a moment whether it was right.</summary>
    public IEnumerator Judge(UIWidget basket, bool isRight)
    {
        basket.pSprite = isRight ? _BasketRight : _BasketWrong;
        yield return Wait.Seconds(.8f);
        basket.pSprite = _BasketStill;
    }

    private static void Fill(UIWidget widget, Base content)
    {
        widget.pData = content;
        var (shown, picture) = (widget.FindWidget("Shown")!, content.GetPicture());
        shown.pText = picture == null ? content.GetText() : "";
        shown.pTexture = picture;
        shown.pTextureColor = picture == null ? Color.Clear : Color.White;
    }
}
