namespace ZVQMiniGames.Popup.Monkey;

/// <summary>Answer box that rises to a random height each time.</summary>
public class AnsweBoxMonkey : AnswerBox
{
    public const int MIN_MOVE_DISTANCE = 436;
    public const int MAX_MOVE_DISTANCE = 537;

    public override void MoveToRevealPosition()
    {
        _RevealPosition.Y = _HidePosition.Y - Chance.Range(MIN_MOVE_DISTANCE, MAX_MOVE_DISTANCE);
        base.MoveToRevealPosition();
    }
}
