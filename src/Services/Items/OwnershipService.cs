namespace Zidaz.Services;

/// <summary>The base of all services that deal with what somebody owns.</summary>
public abstract class OwnershipService : Service
{
    private protected Goods Goods => field ??= Goods.Of(Options);

    private protected Possessions Possessions => field ??= new Possessions(Database, Goods);

    private protected PetBook Pets => field ??= new PetBook(Database);

    private protected string Owner(Call call) => Possessions.OwnerOf(call.Session!);

    /// <summary>The member of the caller's family that a field names.</summary>
    private protected string Member(Call call, string field)
    {
        var user = call[field].ToLowerInvariant();
        return Database.Value<string>(
            "SELECT guid FROM families WHERE id = @0 AND guid = @1 UNION SELECT guid FROM children WHERE family = @0 AND guid = @1",
            call.FamilyId,
            user
        ) ?? throw new CallException(403, "another family's things");
    }
}
