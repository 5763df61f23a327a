namespace DEZidaz;

using System.Globalization;

/// <summary>Request of a server call. If a parameter or header is added twice, the first value is kept.</summary>
public class ServiceRequest
{
    /// <summary>Name of the method, which is also passed to the callback.</summary>
    public string _Type = "";
    public ServiceEventHandler? _EventDelegate;
    public object? _UserData;
    public string _URL = "";

    /// <summary>Parameters in the order in which they were added.</summary>
    public readonly OrderedDictionary<string, object?> _Params = [];
    public readonly OrderedDictionary<string, string> _Headers = [];
    public ServiceCallContentType _ServiceCallContentType;
    public ServiceCallRequestType _ServiceCallRequestType = ServiceCallRequestType.GET;

    /// <summary>Raw body that is sent instead of the form.</summary>
    public byte[]? pData { get; set; }

    /// <summary>Creates a call to a method of a service, with the user's token, the API key and these fields.</summary>
    public static ServiceRequest To(
        string endpoint,
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    )
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = endpoint + method,
        };
        WebService.AddCommon(request);
        foreach (var (name, value) in fields)
            request.AddParam(name, value);
        return request;
    }

    /// <summary>Uses the token of another user than the one who is logged in.</summary>
    public ServiceRequest For(string token)
    {
        _Params[WebService.PARAM_API_TOKEN] = token;
        return this;
    }

    /// <summary>Signs the fields with these names, in this order. Without names, signs all fields in their own order.</summary>
    public ServiceRequest Signed(params string[] names)
    {
        if (names.Length == 0)
            names = [.. _Params.Keys.Except([WebService.PARAM_API_TOKEN, WebService.PARAM_API_KEY])];
        WebService.Sign(
            this,
            TextOf(GetValue(WebService.PARAM_API_TOKEN)),
            Array.ConvertAll(names, name => TextOf(GetValue(name)))
        );
        return this;
    }

    /// <summary>Converts a value to the text that is sent.</summary>
    internal static string? TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture);

    public void AddParam(string key, object? value) => _Params.TryAdd(key, value);

    public object? GetValue(string key) => _Params[key];

    public void AddHeader(string key, string value) => _Headers.TryAdd(key, value);

    public string GetHeader(string key) => _Headers[key];
}
