namespace DEZidaz;

/// <summary>Sends calls to the XML services, where every call is an HTTP POST of a form.</summary>
public class OnlineWebProvider : ServiceCall.IProvider
{
    public ServiceCall.IParent? pParent { get; set; }

    public void ProcessGet() => DoCall();

    public void ProcessSet() => DoCall();

    public void ProcessDelete() => DoCall();

    public void ProcessPut() => DoCall();

    private void DoCall()
    {
        if (pParent == null)
        {
            ZVDebug.LogError("Error!! Unable to post on WWW. Required data field is null");
            return;
        }
        pParent.pServiceRequest._ServiceCallRequestType = ServiceCallRequestType.POST;
        WWWAsync.Post(pParent.pServiceRequest, (asyncEvent, transfer) => pParent.OnEvent(transfer, asyncEvent), true);
    }
}
