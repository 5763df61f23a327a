namespace DEZidaz;

using System.Globalization;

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

    /// <summary>A call of a service's method that bears the user's token, the key and these fields.</summary>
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

    /// <summary>Speaks for another user than the one who is logged in.</summary>
    public ServiceRequest For(string token)
    {
        _Params[WebService.PARAM_API_TOKEN] = token;
        return this;
    }

    /// <summary>Signs the fields of these names, in this order; without any all of them, in theirs.</summary>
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

    /// <summary>A value as it is sent.</summary>
    internal static string? TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture);

    public void AddParam(string key, object? value) => _Params.TryAdd(key, value);

    public object? GetValue(string key) => _Params[key];

    public void AddHeader(string key, string value) => _Headers.TryAdd(key, value);

    public string GetHeader(string key) => _Headers[key];
}
