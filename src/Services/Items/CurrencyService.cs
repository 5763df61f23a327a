namespace Zidaz.Services;

/// <summary>Web service for the balance of coins and gems.</summary>
public sealed class CurrencyService : OwnershipService
{
    /// <summary>Most coins that one call can add. No game pays more at once.</summary>
    private const int MaxCoins = 1000;

    public override string Path => "/ContentServer/ContentWebService.asmx/";

    [Call]
    public object GetGameCurrency(Call call) => Inventory.BalanceOf(Owner(call)).GameCurrency!.Value;

    [Call]
    public object GetGameCurrencyByUserID(Call call) =>
        Inventory.BalanceOf(FamilyMember(call, "userId")).GameCurrency!.Value;

    [Call]
    public object GetUserGameCurrency(Call call) => Inventory.BalanceOf(FamilyMember(call, "userId"));

    [Call(SignedFields = "amount", AcceptsReplacedToken = true)]
    public object SetGameCurrency(Call call) => Inventory.AddCoins(Owner(call), Math.Min(call.Int("amount"), MaxCoins));
}
