namespace DEZidaz.Item;

/// <summary>
/// Queue for all requests that read or change the child's coins and items. They are sent one after the other, so each reply is up to date
/// when it arrives.
/// </summary>
public static class OwnershipCalls
{
    private static readonly Queue<(Func<ServiceEventHandler, bool> Send, ServiceEventHandler Reply)> mWaiting = [];
    private static object? mUnderWay;

    static OwnershipCalls() =>
        Stage.Resetting += () =>
        {
            mWaiting.Clear();
            mUnderWay = null;
        };

    /// <param name="inSend">Sends the request when it is its turn. Returns false if there is nothing left to send.</param>
    /// <param name="inReply">Called when the request has succeeded or failed.</param>
    public static void Run(Func<ServiceEventHandler, bool> inSend, ServiceEventHandler inReply)
    {
        mWaiting.Enqueue((inSend, inReply));
        if (mUnderWay is null)
            SendNext();
    }

    /// <summary>Sends all queued requests at once. Called when the child logs out or the game ends.</summary>
    public static void Finish()
    {
        mUnderWay = null;
        while (mWaiting.TryDequeue(out var call))
            call.Send(AtTheEnd(call.Reply));
    }

    private static void SendNext()
    {
        while (mUnderWay is null && mWaiting.TryDequeue(out var call))
        {
            var turn = mUnderWay = new object();
            var isSent = false;
            try
            {
                isSent = call.Send(AtTheEnd(call.Reply, () => EndTurn(turn)));
            }
            finally
            {
                if (!isSent)
                    mUnderWay = null;
            }
        }
    }

    private static void EndTurn(object turn)
    {
        if (!ReferenceEquals(turn, mUnderWay))
            return;
        mUnderWay = null;
        SendNext();
    }

    private static ServiceEventHandler AtTheEnd(ServiceEventHandler reply, Action? then = null) =>
        (type, serviceEvent, progress, result, userData) =>
        {
            if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
                return;
            try
            {
                reply(type, serviceEvent, progress, result, userData);
            }
            finally
            {
                then?.Invoke();
            }
        };
}
