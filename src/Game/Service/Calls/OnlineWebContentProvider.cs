namespace DEZidaz;

/// <summary>Sends calls to the JSON services, where each operation has its own HTTP method.</summary>
public class OnlineWebContentProvider : ServiceCall.IProvider
{
    public ServiceCall.IParent? pParent { get; set; }

    public void ProcessGet() => DoCall(ServiceCallRequestType.GET);

    public void ProcessSet() => DoCall(ServiceCallRequestType.POST);

    public void ProcessDelete() => DoCall(ServiceCallRequestType.DELETE);

    public void ProcessPut() => DoCall(ServiceCallRequestType.PUT);

    private void DoCall(ServiceCallRequestType verb)
    {
        if (pParent == null)
        {
            ZVDebug.LogError("Error!! Unable to send a web request without its call");
            return;
        }
        pParent.pServiceRequest._ServiceCallRequestType = verb;
        WWWAsync.Post(pParent.pServiceRequest, (asyncEvent, transfer) => pParent.OnEvent(transfer, asyncEvent), true);
    }
}
