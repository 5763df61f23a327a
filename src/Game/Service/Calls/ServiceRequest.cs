namespace DEZidaz;

/// <summary>One server call as its wrapper builds it. The first value of a parameter or header stays.</summary>
public class ServiceRequest
{
    /// <summary>The method's name, which the handler gets back.</summary>
    public string _Type = "";
    public ServiceEventHandler? _EventDelegate;
    public object? _UserData;
    public string _URL = "";

    /// <summary>In the order in which they were added.</summary>
    public readonly OrderedDictionary<string, object?> _Params = [];
    public readonly OrderedDictionary<string, string> _Headers = [];
    public ServiceCallContentType _ServiceCallContentType;
    public ServiceCallRequestType _ServiceCallRequestType = ServiceCallRequestType.GET;

    /// <summary>A raw body instead of the form.</summary>
    public byte[]? pData { get; set; }

    public void AddParam(string key, object? value) => _Params.TryAdd(key, value);

    public object? GetValue(string key) => _Params[key];

    public void AddHeader(string key, string value) => _Headers.TryAdd(key, value);

    public string GetHeader(string key) => _Headers[key];
}
