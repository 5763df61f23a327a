namespace ZVQMiniGames.Sequence.NameMatch;

/// <summary>Scene actions after a letter is dropped: a random one if it is right, the next in turn if it is wrong.</summary>
[SceneRecord]
public class LetterMatchEffect
{
    public Action[] _CorrectLetterMatchActions = [];
    public Action[] _InCorrectLetterMatchActions = [];

    /// <summary>Index of the next action for a wrong letter; a right letter resets it.</summary>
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
