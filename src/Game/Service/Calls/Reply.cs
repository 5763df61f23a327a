namespace DEZidaz;

/// <summary>
/// The server's reply to one call, for which a routine can wait:
/// <c>var mail = new Reply&lt;MailResponse&gt;(hear => MailService.MailEndOfContentToParent(hear, null)); yield return mail.pEnd;</c>
/// A routine ends with its object, so nobody hears of it who is gone.
/// </summary>
public sealed class Reply<T>
{
    private ServiceEvent mLast;

    public Reply(Action<ServiceEventHandler> call) => call(Hear);

    /// <summary>Comes in any case, also without a server.</summary>
    public Wait pEnd => Wait.Until(() => mLast is ServiceEvent.COMPLETE or ServiceEvent.ERROR);

    /// <summary>The call failed; a server that says no has answered.</summary>
    public bool pHasFailed => mLast == ServiceEvent.ERROR;

    /// <summary>The default if there is none, or one of another kind.</summary>
    public T? pResult { get; private set; }

    /// <summary>
    /// For a call that no routine waits for: <c>ProfileService.GetQuestions(true, Reply&lt;ProfileQuestionData&gt;.Then(this, Show), null)</c>.
    /// It hears only the end, without a result if the call failed, and nothing once its owner is gone.
    /// </summary>
    public static ServiceEventHandler Then(Component owner, Action<T?> hear) =>
        Then(result =>
        {
            if (owner != null)
                hear(result);
        });

    public static ServiceEventHandler Then(Action<T?> hear) => Then((result, _) => hear(result));

    /// <summary>Also hears whether the call has failed.</summary>
    public static ServiceEventHandler Then(Action<T?, bool> hear) =>
        (_, serviceEvent, _, result, _) =>
        {
            if (serviceEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR)
                hear(result is T own ? own : default, serviceEvent == ServiceEvent.ERROR);
        };

    private void Hear(string type, ServiceEvent serviceEvent, float progress, object? result, object? userData)
    {
        mLast = serviceEvent;
        pResult = result is T own ? own : default;
    }
}
