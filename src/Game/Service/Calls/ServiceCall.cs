namespace DEZidaz;

using System.Text.Json;

/// <summary>
/// Server call: sends a request and decodes its reply. An unreadable reply is an error: if it passed for an empty record, the data on the
/// server would be overwritten later.
/// </summary>
public class ServiceCall<T> : ServiceCall.IParent
{
    private readonly ServiceCall.IProvider mProvider;
    private ServiceCall.ProcessDataCallback? mProcessCallback;

    private ServiceCall(ServiceCall.IProvider provider, ServiceRequest request)
    {
        mProvider = provider;
        pServiceRequest = request;
        provider.pParent = this;
    }

    public ServiceCallContentType pContentType { get; private init; }

    public ServiceRequest pServiceRequest { get; }

    public static ServiceCall<T> Create(
        ServiceRequest inRequest,
        ServiceCallType inType = ServiceCallType.NONE,
        ServiceCallContentType inContentType = ServiceCallContentType.Xml
    ) => Create(null, inRequest, inType, inContentType);

    public static ServiceCall<T> Create(
        ServiceCall.IProvider? inProvider,
        ServiceRequest inRequest,
        ServiceCallType inType,
        ServiceCallContentType inContentType
    )
    {
        inRequest._ServiceCallContentType = inContentType;
        var call = new ServiceCall<T>(inProvider ?? new OnlineWebProvider(), inRequest)
        {
            pContentType = inContentType,
        };
        call.mProcessCallback = inType switch
        {
            ServiceCallType.DECRYPT => call.ProcessDecrypt,
            ServiceCallType.CHILDDATA => call.ProcessChildData,
            ServiceCallType.NORESULT => call.ProcessNoResult,
            _ => null,
        };
        return call;
    }

    public virtual void DoGet() => mProvider.ProcessGet();

    public virtual void DoSet() => mProvider.ProcessSet();

    public virtual void DoDelete() => mProvider.ProcessDelete();

    public virtual void DoPut() => mProvider.ProcessPut();

    /// <summary>Gets or sets data, depending on the prefix of the method's name.</summary>
    public virtual void Process()
    {
        if (pServiceRequest._Type.StartsWith("GET", StringComparison.OrdinalIgnoreCase))
            DoGet();
        else if (pServiceRequest._Type.StartsWith("SET", StringComparison.OrdinalIgnoreCase))
            DoSet();
    }

    public object? GetValue(string inKey) => pServiceRequest.GetValue(inKey);

    public void OnEvent(IWWWAsync? transfer, WWWAsyncEvent asyncEvent)
    {
        if (asyncEvent == WWWAsyncEvent.COMPLETE && transfer != null)
            PostprocessCall(transfer.pData);
        else if (asyncEvent == WWWAsyncEvent.PROGRESS)
            Tell(ServiceEvent.PROGRESS, transfer?.pProgress ?? 0, null);
        else if (asyncEvent == WWWAsyncEvent.ERROR)
            Tell(ServiceEvent.ERROR, 0, null);
    }

    /// <summary>Decodes the reply and passes it to the callback.</summary>
    public virtual void PostprocessCall(string? inData)
    {
        if (pServiceRequest._EventDelegate == null)
            return;
        object? result = null;
        if (mProcessCallback != null)
            result = mProcessCallback(inData);
        else if (!string.IsNullOrEmpty(inData) && !TryDeserialize(inData, typeof(T), out result))
        {
            Tell(ServiceEvent.ERROR, 0, null);
            return;
        }
        Tell(ServiceEvent.COMPLETE, 1, result);
    }

    // Replies can contain credentials and children's data, so only their type and length are logged.
    private bool TryDeserialize(string data, Type type, out object? result)
    {
        result = null;
        if (pContentType == ServiceCallContentType.Json)
        {
            ZVDebug.Log($"*****Deserialize from json\n{type.FullName}, {data.Length} characters");
            try
            {
                result = JsonRecords.Read(data, type);
            }
            catch (Exception e) when (e is JsonException or NotSupportedException)
            {
                Log.Error($"{pServiceRequest._Type}: the reply can't be read as {type.Name}: {e.GetType().Name}");
                return false;
            }
            return true;
        }
        try
        {
            result = XmlRecords.Read(data, type);
        }
        catch (Exception e)
        {
            Log.Error($"{pServiceRequest._Type}: the reply can't be read as {type.Name}: {e.Message}");
            return false;
        }
        return true;
    }

    private object? ProcessDecrypt(string? data) =>
        ProcessChildData(data) is string plain ? Utilities.DeserializeFromXml(plain, typeof(T)) : null;

    private object? ProcessChildData(string? data) =>
        TripleDES.DecryptUnicode(Utilities.DeserializeFromXml<string>(data), WebService.pSecret);

    private object? ProcessNoResult(string? data) => null;

    private void Tell(ServiceEvent serviceEvent, float progress, object? result) =>
        pServiceRequest._EventDelegate?.Invoke(
            pServiceRequest._Type,
            serviceEvent,
            progress,
            result,
            pServiceRequest._UserData
        );
}
