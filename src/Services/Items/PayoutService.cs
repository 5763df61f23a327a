namespace Zidaz.Services;

/// <summary>What a won game pays, given at once. The pet of the day has come along and learns as much from it.</summary>
public sealed class PayoutService : OwnershipService
{
    public override string Path => "/Achievement/AchievementWebService.asmx/";

    [Call(Signs = "ModuleName points", MayBeLate = true)]
    public object ApplyPayout(Call call)
    {
        var owner = Owner(call);
        var isFirst = Possessions.IsFirstWin(owner, call["ModuleName"]);
        Database.IsCopyDue |= isFirst && Possessions.IsBeginner(owner);
        var coins = Goods.PayoutOf(call["ModuleName"], call.Int("points"), isFirst);
        if (coins == 0)
            return Array.Empty<AchievementReward>();
        Possessions.AddCoins(owner, coins);
        Pets.Teach(owner, coins);
        return new AchievementReward[]
        {
            new() { PointTypeID = RewardType.Coins, Amount = coins },
        };
    }
}
