/*
 * Turns each operation on pair data, lessons and names into a named web call with its fields.
 * Nearly all go through Read or Write, which add the content address and fix the reply type: the
 * requested record for Read, a bool for Write. Objects are sent as XML text made by
 * Utilities.ProcessSendObject. The user record is the exception, since it is requested from the
 * authentication address with a token that the caller chooses.
 */
namespace DEZidaz;

/// <summary>Web service client for the user's record and pair data.</summary>
public static class UserService
{
    /// <summary>
    /// The fields name no user. PairDataInstance uses this call when it has no user id, and
    /// otherwise the variant below.
    /// </summary>
    public static void GetKeyValuePair(int pairID, ServiceEventHandler? callback, object? userData) =>
        Read<PairData>("GetKeyValuePair", callback, userData, ("pairId", pairID));

    public static void GetKeyValuePairByUserID(
        string userID,
        int pairID,
        ServiceEventHandler? callback,
        object? userData
    ) => Read<PairData>("GetKeyValuePairByUserID", callback, userData, ("userId", userID), ("pairId", pairID));

    /// <summary>
    /// The record is turned into text during this call, so later changes to it aren't part of the
    /// request.
    /// </summary>
    public static void SetKeyValuePair(int pairID, PairData data, ServiceEventHandler? callback, object? userData) =>
        Write(
            "SetKeyValuePair",
            callback,
            userData,
            ("pairId", pairID),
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
            ("pairId", pairID),
            ("contentXML", Utilities.ProcessSendObject(data))
        );

    public static void DeleteKeyValuePair(int pairID, ServiceEventHandler? callback, object? userData) =>
        Write("DelKeyValuePair", callback, userData, ("pairId", pairID));

    /// <summary>
    /// Removes one key of a record, where DeleteKeyValuePair names only the record itself.
    /// </summary>
    public static void DeleteKeyValuePairByKey(
        int pairID,
        string key,
        ServiceEventHandler? callback,
        object? userData
    ) => Write("DelKeyValuePairByKey", callback, userData, ("pairId", pairID), ("pairKey", key));

    /// <summary>
    /// The keys travel as one XML field, so a single request covers them all.
    /// </summary>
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
            ("pairId", pairID),
            ("pairKeys", Utilities.ProcessSendObject(keys))
        );

    /// <summary>
    /// The token is given explicitly because UserInfo compares it with the current one when the
    /// reply arrives.
    /// </summary>
    public static void GetUserInfoByApiToken(string token, ServiceEventHandler? callback, object? userData) =>
        ServiceCall<UserInfo>
            .Create(
                ServiceRequest.To(WebService.mAuthenticationURL, "GetUserInfoByApiToken", callback, userData).For(token)
            )
            .DoGet();

    public static void GetMasteryData(ServiceEventHandler? callback, object? userData) =>
        Read<MasteryData>("GetLessonMastery", callback, userData);

    public static void SetMasteryData(MasteryData data, ServiceEventHandler? callback, object? userData) =>
        Write("SetLessonMastery", callback, userData, ("contentXML", Utilities.ProcessSendObject(data)));

    public static void SetLessonData(LessonData data, ServiceEventHandler? callback, object? userData) =>
        Write("SetLessonStatus", callback, userData, ("contentXML", Utilities.ProcessSendObject(data)));

    /// <summary>
    /// The user id is sent in a field called GetValidatedUserID, not userId as in the other calls.
    /// </summary>
    public static void GetDisplayNameByUserID(string userID, ServiceEventHandler? callback, object? userData) =>
        Read<string>("GetDisplayNameByUserID", callback, userData, ("GetValidatedUserID", userID));

    /// <summary>
    /// Without extra arguments the span of fields is empty, as in GetMasteryData. A span can't be
    /// kept in a lambda or a class field, so the fields have to be used up during the call.
    /// </summary>
    private static void Read<T>(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => ServiceCall.Get<T>(WebService.mContentURL, method, callback, userData, fields);

    private static void Write(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => ServiceCall.Set<bool>(WebService.mContentURL, method, callback, userData, fields);
}
