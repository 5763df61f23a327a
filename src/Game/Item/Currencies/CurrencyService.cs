/*
 * Sends requests about currency to WebService.mContentURL through ServiceCall. The methods pass on
 * the callback and user data of the caller, and the type argument sets the reply: UserGameCurrency
 * for GetUserGameCurrency, a plain int for the others. Changes are built by MakeSetGameCurrency
 * and started with DoSet.
 */
namespace DEZidaz.Currency;

/// <summary>Client for the server's requests about coins and gems.</summary>
public static class CurrencyService
{
    public const string GET_GAME_CURRENCY = "GetGameCurrency";
    public const string GET_GAME_CURRENCY_BY_USER_ID = "GetGameCurrencyByUserID";
    public const string GET_USER_GAME_CURRENCY = "GetUserGameCurrency";
    public const string SET_GAME_CURRENCY = "SetGameCurrency";

    /// <summary>
    /// Sends no user ID, unlike the two queries below.
    /// </summary>
    public static void GetGameCurrency(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<int>(WebService.mContentURL, GET_GAME_CURRENCY, inCallback, inUserData);

    public static void GetGameCurrencyByUserID(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<int>(
            WebService.mContentURL,
            GET_GAME_CURRENCY_BY_USER_ID,
            inCallback,
            inUserData,
            ("userId", inUserID)
        );

    public static void GetUserGameCurrency(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<UserGameCurrency>(
            WebService.mContentURL,
            GET_USER_GAME_CURRENCY,
            inCallback,
            inUserData,
            ("userId", inUserID)
        );

    /// <summary>Adds an amount, which may be negative. The reply is the new balance.</summary>
    public static void SetGameCurrency(int inAmount, ServiceEventHandler? inCallback, object? inUserData) =>
        MakeSetGameCurrency(inAmount, inCallback, inUserData).DoSet();

    /// <summary>
    /// Returns the call without starting it, so code in this assembly can hold it and run it later.
    /// The amount is a change, not a new balance: with a balance of 20, -5 leads to 15.
    /// </summary>
    internal static ServiceCall<int> MakeSetGameCurrency(
        int inAmount,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.MakeSet<int>(
            WebService.mContentURL,
            SET_GAME_CURRENCY,
            inCallback,
            inUserData,
            ("amount", inAmount)
        );
}
