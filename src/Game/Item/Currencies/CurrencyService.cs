namespace DEZidaz.Currency;

using System.Globalization;

/// <summary>The calls for coins and gems.</summary>
public static class CurrencyService
{
    public const string GET_GAME_CURRENCY = "GetGameCurrency";
    public const string GET_GAME_CURRENCY_BY_USER_ID = "GetGameCurrencyByUserID";
    public const string GET_USER_GAME_CURRENCY = "GetUserGameCurrency";
    public const string SET_GAME_CURRENCY = "SetGameCurrency";

    public static void GetGameCurrency(ServiceEventHandler? inCallback, object? inUserData) =>
        Get<int>(Build(GET_GAME_CURRENCY, inCallback, inUserData));

    public static void GetGameCurrencyByUserID(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        Get<int>(Build(GET_GAME_CURRENCY_BY_USER_ID, inCallback, inUserData, inUserID));

    public static void GetUserGameCurrency(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        Get<UserGameCurrency>(Build(GET_USER_GAME_CURRENCY, inCallback, inUserData, inUserID));

    /// <summary>Adds a difference; the reply is the new total.</summary>
    public static void SetGameCurrency(int inAmount, ServiceEventHandler? inCallback, object? inUserData) =>
        MakeSetGameCurrency(inAmount, inCallback, inUserData).DoSet();

    internal static ServiceCall<int> MakeSetGameCurrency(
        int inAmount,
        ServiceEventHandler? inCallback,
        object? inUserData
    )
    {
        var request = Build(SET_GAME_CURRENCY, inCallback, inUserData);
        var amount = inAmount.ToString(CultureInfo.InvariantCulture);
        request.AddParam("amount", amount);
        WebService.Sign(request, null, amount);
        return ServiceCall<int>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml);
    }

    private static void Get<T>(ServiceRequest request) =>
        ServiceCall<T>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();

    private static ServiceRequest Build(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        string? userID = null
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
        if (userID != null)
            request.AddParam("userId", userID);
        return request;
    }
}
