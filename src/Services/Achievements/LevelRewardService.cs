namespace Zidaz.Services;

/// <summary>Web service that pays the coins for a completed game level. Each pet that took part gets as many points.</summary>
public sealed class LevelRewardService : OwnershipService
{
    public override string Path => "/ContentServer/V2/ContentWebService.asmx/";

    [Call(SignedFields = "request")]
    public object ApplyRewards(Call call)
    {
        var owner = Owner(call);
        var request = call.Record<ApplyRewardsRequest>("request");
        var reply = new ApplyRewardsResponse { UserID = Guid.Parse(owner), AchievementRewards = [] };
        if (request.GameID <= 0)
            reply.Status = DEZidaz.Achievements.Status.InvalidInput;
        if (request.GameID <= 0 || request.LevelRewardType == LevelRewardType.LevelFailure)
            return reply;
        var module = $"Level{request.GameID}-{request.LevelID}";
        var coins = Catalogue.PayoutOf(module, 0, Inventory.RecordWin(owner, module));
        if (coins == 0)
            return reply;
        Inventory.AddCoins(owner, coins);
        var pets = (request.RaisedPetEntityMaps ?? [])
            .Select(pet => pet.EntityID)
            .Distinct()
            .Where(pet => Pets.AddPoints(owner, pet, coins));
        reply.AchievementRewards =
        [
            new AchievementReward { PointTypeID = RewardType.Coins, Amount = coins },
            .. pets.Select(pet => new AchievementReward
            {
                PointTypeID = RewardType.PetPoints,
                Amount = coins,
                EntityID = pet,
            }),
        ];
        return reply;
    }
}
