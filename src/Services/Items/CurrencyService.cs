namespace Zidaz.Services;

/// <summary>Coins and gems.</summary>
public sealed class CurrencyService : OwnershipService
{
    /// <summary>More than any game pays at once.</summary>
    private const int MostCoins = 1000;

    public override string Path => "/ContentServer/ContentWebService.asmx/";

    [Call]
    public object GetGameCurrency(Call call) => Possessions.PurseOf(Owner(call)).GameCurrency!.Value;

    [Call]
    public object GetGameCurrencyByUserID(Call call) => Possessions.PurseOf(Member(call, "userId")).GameCurrency!.Value;

    [Call]
    public object GetUserGameCurrency(Call call) => Possessions.PurseOf(Member(call, "userId"));

    [Call(Signs = "amount", MayBeLate = true)]
    public object SetGameCurrency(Call call) =>
        Possessions.AddCoins(Owner(call), Math.Min(call.Int("amount"), MostCoins));
}
