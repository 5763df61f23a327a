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
            call.Send(
                (type, serviceEvent, progress, result, userData) =>
                    Tell(call.Reply, type, serviceEvent, progress, result, userData)
            );
    }

    private static void SendNext()
    {
        while (mUnderWay is null && mWaiting.TryDequeue(out var call))
        {
            var turn = mUnderWay = new object();
            var isSent = false;
            try
            {
                isSent = call.Send(
                    (type, serviceEvent, progress, result, userData) =>
                        End(turn, call.Reply, type, serviceEvent, progress, result, userData)
                );
            }
            finally
            {
                if (!isSent)
                    mUnderWay = null;
            }
        }
    }

    private static void End(
        object turn,
        ServiceEventHandler reply,
        string type,
        ServiceEvent serviceEvent,
        float progress,
        object? result,
        object? userData
    )
    {
        try
        {
            Tell(reply, type, serviceEvent, progress, result, userData);
        }
        finally
        {
            if (serviceEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR && ReferenceEquals(turn, mUnderWay))
            {
                mUnderWay = null;
                SendNext();
            }
        }
    }

    private static void Tell(
        ServiceEventHandler reply,
        string type,
        ServiceEvent serviceEvent,
        float progress,
        object? result,
        object? userData
    )
    {
        if (serviceEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR)
            reply(type, serviceEvent, progress, result, userData);
    }
}
