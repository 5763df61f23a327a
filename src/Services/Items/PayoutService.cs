namespace Zidaz.Services;

/// <summary>Web service that pays the coins for a won game. The selected pet gets as many points.</summary>
public sealed class PayoutService : OwnershipService
{
    /// <summary>No game pays more than this part of its usual coins, whatever is asked for.</summary>
    private const int MostPercent = 200;

    public override string Path => "/Achievement/AchievementWebService.asmx/";

    [Call(SignedFields = "ModuleName points percent", AcceptsReplacedToken = true)]
    public object ApplyPayout(Call call)
    {
        var owner = Owner(call);
        var isFirst = Inventory.RecordWin(owner, call["ModuleName"]);
        Database.IsBackupDue |= isFirst && Inventory.IsBeginner(owner);
        var percent = Math.Clamp(call.Int("percent", 100), 100, MostPercent);
        var coins = Catalogue.PayoutOf(call["ModuleName"], call.Int("points"), isFirst) * percent / 100;
        if (coins == 0)
            return Array.Empty<AchievementReward>();
        Inventory.AddCoins(owner, coins);
        Pets.AddPointsToSelected(owner, coins);
        return new AchievementReward[]
        {
            new() { PointTypeID = RewardType.Coins, Amount = coins },
        };
    }
}
