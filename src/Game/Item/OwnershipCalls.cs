namespace DEZidaz.Item;

/// <summary>
/// The calls that read or change what a child owns, coins and things alike. They go to the server one after the other, so each reply
/// holds for the moment in which it arrives.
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

    /// <param name="inSend">Sends the call when it is its turn; false if there is nothing left to send.</param>
    /// <param name="inReply">Hears the end, be it good or bad.</param>
    public static void Run(Func<ServiceEventHandler, bool> inSend, ServiceEventHandler inReply)
    {
        mWaiting.Enqueue((inSend, inReply));
        if (mUnderWay is null)
            SendNext();
    }

    /// <summary>Sends all that waits at once: the child is leaving.</summary>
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
