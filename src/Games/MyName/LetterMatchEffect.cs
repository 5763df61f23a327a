namespace ZVQMiniGames.Sequence.NameMatch;

/// <summary>What the scene does when a letter was put on a place: any of the right ones, or the wrong ones in turn.</summary>
[SceneRecord]
public class LetterMatchEffect
{
    public Action[] _CorrectLetterMatchActions = [];
    public Action[] _InCorrectLetterMatchActions = [];

    /// <summary>Wrong letters since the last right one; it starts again after the last action.</summary>
    public int pAttemptCount { get; private set; }

    public void DoAction(bool isCorrect)
    {
        var actions = isCorrect ? _CorrectLetterMatchActions : _InCorrectLetterMatchActions;
        var chosen = isCorrect ? Chance.Range(0, actions.Length) : pAttemptCount;
        pAttemptCount = isCorrect || pAttemptCount + 1 >= actions.Length ? 0 : pAttemptCount + 1;
        if (actions.Length > 0)
            actions[chosen]._Action.Run();
    }

    [SceneRecord]
    public class Action
    {
        public CallList _Action = new();
    }
}
