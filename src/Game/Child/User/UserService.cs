namespace DEZidaz;

using System.Globalization;

/// <summary>The calls for the user's record and store.</summary>
public static class UserService
{
    public static void GetKeyValuePair(int pairID, ServiceEventHandler? callback, object? userData) =>
        Read<PairData>("GetKeyValuePair", callback, userData, ("pairId", Text(pairID)));

    public static void GetKeyValuePairByUserID(
        string userID,
        int pairID,
        ServiceEventHandler? callback,
        object? userData
    ) => Read<PairData>("GetKeyValuePairByUserID", callback, userData, ("userId", userID), ("pairId", Text(pairID)));

    public static void SetKeyValuePair(int pairID, PairData data, ServiceEventHandler? callback, object? userData) =>
        Write(
            "SetKeyValuePair",
            callback,
            userData,
            ("pairId", Text(pairID)),
            ("contentXML", Utilities.ProcessSendObject(data))
        );

    public static void SetKeyValuePairByUserID(
        string userID,
        int pairID,
        PairData data,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Write(
            "SetKeyValuePairByUserID",
            callback,
            userData,
            ("userId", userID),
            ("pairId", Text(pairID)),
            ("contentXML", Utilities.ProcessSendObject(data))
        );

    public static void DeleteKeyValuePair(int pairID, ServiceEventHandler? callback, object? userData) =>
        Write("DelKeyValuePair", callback, userData, ("pairId", Text(pairID)));

    public static void DeleteKeyValuePairByKey(
        int pairID,
        string key,
        ServiceEventHandler? callback,
        object? userData
    ) => Write("DelKeyValuePairByKey", callback, userData, ("pairId", Text(pairID)), ("pairKey", key));

    public static void DeleteKeyValuePairByKeys(
        string userID,
        int pairID,
        string[] keys,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Write(
            "DelKeyValuePairByKeys",
            callback,
            userData,
            ("userId", userID),
            ("pairId", Text(pairID)),
            ("pairKeys", Utilities.ProcessSendObject(keys))
        );

    public static void GetUserInfoByApiToken(string token, ServiceEventHandler? callback, object? userData)
    {
        const string Method = "GetUserInfoByApiToken";
        var request = new ServiceRequest
        {
            _Type = Method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = WebService.mAuthenticationURL + Method,
        };
        request.AddParam(WebService.PARAM_API_KEY, WebService.pAPIKey);
        request.AddParam(WebService.PARAM_API_TOKEN, token);
        ServiceCall<UserInfo>.Create(request).DoGet();
    }

    public static void GetMasteryData(ServiceEventHandler? callback, object? userData) =>
        Read<MasteryData>("GetLessonMastery", callback, userData);

    public static void SetMasteryData(MasteryData data, ServiceEventHandler? callback, object? userData) =>
        Write("SetLessonMastery", callback, userData, ("contentXML", Utilities.ProcessSendObject(data)));

    public static void SetLessonData(LessonData data, ServiceEventHandler? callback, object? userData) =>
        Write("SetLessonStatus", callback, userData, ("contentXML", Utilities.ProcessSendObject(data)));

    public static void GetDisplayNameByUserID(string userID, ServiceEventHandler? callback, object? userData) =>
        Read<string>("GetDisplayNameByUserID", callback, userData, ("GetValidatedUserID", userID));

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void Read<T>(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, string Value)> fields
    ) => ServiceCall<T>.Create(Build(method, callback, userData, fields)).DoGet();

    // Every field of a write is signed, in its order.
    private static void Write(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, string Value)> fields
    )
    {
        var request = Build(method, callback, userData, fields);
        var values = new string[fields.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = fields[i].Value;
        WebService.Sign(request, null, values);
        ServiceCall<bool>.Create(request).DoSet();
    }

    private static ServiceRequest Build(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        ReadOnlySpan<(string Name, string Value)> fields
    )
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = WebService.mContentURL + method,
        };
        WebService.AddCommon(request);
        foreach (var (name, value) in fields)
            request.AddParam(name, value);
        return request;
    }
}
