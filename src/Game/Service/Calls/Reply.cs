namespace DEZidaz;

/// <summary>
/// Reply to a server call, for which a coroutine can wait: <c>var mail = new Reply&lt;MailResponse&gt;(hear =>
/// MailService.MailEndOfContentToParent(hear, null)); yield return mail.pEnd;</c> A coroutine ends with its object, so nothing runs on one
/// that has been destroyed.
/// </summary>
public sealed class Reply<T>
{
    private ServiceEvent mLast;

    public Reply(Action<ServiceEventHandler> call) => call(Hear);

    /// <summary>Waits for the end of the call, which comes even without a server.</summary>
    public Wait pEnd => Wait.Until(() => mLast is ServiceEvent.COMPLETE or ServiceEvent.ERROR);

    /// <summary>True if the call failed. A refusal by the server is a reply, not a failure.</summary>
    public bool pHasFailed => mLast == ServiceEvent.ERROR;

    /// <summary>Result of the call. The default value if there is none, or if it has another type.</summary>
    public T? pResult { get; private set; }

    /// <summary>
    /// Callback for calls that no coroutine waits for: <c>ProfileService.GetQuestions(true, Reply&lt;ProfileQuestionData&gt;.Then(this,
    /// Show), null)</c>. Runs once at the end, with the default value if the call failed, but not if its owner has been destroyed.
    /// </summary>
    public static ServiceEventHandler Then(Component owner, Action<T?> hear) =>
        Then(result =>
        {
            if (owner != null)
                hear(result);
        });

    public static ServiceEventHandler Then(Action<T?> hear) => Then((result, _) => hear(result));

    /// <summary>Callback that also receives whether the call has failed.</summary>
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
