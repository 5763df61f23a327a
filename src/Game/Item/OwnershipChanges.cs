namespace DEZidaz.Item;

/// <summary>
/// Changes that must take effect on the server exactly once. Without a reply it is unknown whether one has arrived, so it is retried
/// unchanged, with its old time stamp. That makes it idempotent: the server only repeats its reply to a change that it knows.
/// </summary>
public sealed class OwnershipChanges
{
    private readonly List<Change> mOpen = [];

    /// <summary>True while there are unconfirmed changes.</summary>
    public bool pIsOpen => mOpen.Count > 0;

    /// <param name="inMake">Creates the request when it is its turn, or returns null if there is nothing left to send.</param>
    /// <param name="inReply">Called at the end of each attempt.</param>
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

    /// <summary>Retries all changes without a reply.</summary>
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

    // A delegate, since a new change is only created when its turn comes.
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

    /// <summary>Change whose request stays the same in every attempt.</summary>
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
