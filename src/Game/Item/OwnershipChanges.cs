namespace DEZidaz.Item;

/// <summary>
/// Changes that the server has to learn, each exactly once. Without an answer nobody knows whether one has arrived, so it is sent again
/// as it was, time stamp and all: a server that has heard it before only repeats its answer.
/// </summary>
public sealed class OwnershipChanges
{
    private readonly List<Change> mOpen = [];

    /// <summary>The server may not know all of them yet.</summary>
    public bool pIsOpen => mOpen.Count > 0;

    /// <param name="inMake">Prepares the call when it is its turn; none if there is nothing left to send.</param>
    /// <param name="inReply">Hears how each attempt ends.</param>
    public void Send(Func<ServiceCall.IParent?> inMake, ServiceEventHandler inReply)
    {
        SendAgain();
        Change? change = null;
        OwnershipCalls.Run(
            reply =>
            {
                if (inMake() is not { } call)
                    return false;
                mOpen.Add(change = new Change(call, inReply));
                change.Post(reply);
                return true;
            },
            Hear(() => change!)
        );
    }

    /// <summary>Sends what has had no answer so far.</summary>
    public void SendAgain()
    {
        foreach (var change in mOpen.FindAll(change => !change.IsOnItsWay))
        {
            change.IsOnItsWay = true;
            OwnershipCalls.Run(
                reply =>
                {
                    change.Post(reply);
                    return true;
                },
                Hear(() => change)
            );
        }
    }

    // The first time, the change is made only when its turn comes.
    private ServiceEventHandler Hear(Func<Change> of) =>
        (type, serviceEvent, progress, result, userData) =>
        {
            var change = of();
            change.IsOnItsWay = false;
            if (result is not null)
            {
                mOpen.Remove(change);
                UnsentChanges.Forget(change.Request);
            }
            change.Reply(type, serviceEvent, progress, result, userData);
        };

    private sealed class Change(ServiceCall.IParent call, ServiceEventHandler reply)
    {
        public ServiceEventHandler Reply => reply;

        public ServiceRequest Request => call.pServiceRequest;

        public bool IsOnItsWay { get; set; } = true;

        public void Post(ServiceEventHandler answered)
        {
            Request._EventDelegate = answered;
            UnsentChanges.Keep(Request);
            call.DoSet();
        }
    }
}
