namespace ZVQMiniGames.Sequence.Book;

using DEZidaz.Tween;

/// <summary>Books on a shelf have lost their stickers, which lie on the rug. An owl looks on.</summary>
public class GameManager : RowGame
{
    /// <summary>"OwlIdle" and "OwlWin".</summary>
    public ClipPlayer _Owl;

    protected override void Update()
    {
        base.Update();
        if (!_Owl.IsPlaying()) _Owl.Play("OwlIdle");
    }

    protected override void LayThings()
    {
        base.LayThings();
        for (var i = 0; i < mDestSlots.Length; i++)
        {
            var place = mDestSlots[i].Card.pLocalPosition;
            Tween.MoveLocalTo(mDestSlots[i].Card.Owner, place + new Vector3(0, 400, 0), place, new TweenParam(.5f, .08f * i, EaseType.EaseOutBounce));
        }
    }

    protected override void React(bool isCorrect)
    {
        if (isCorrect) _Owl.Play("OwlWin");
    }
}
