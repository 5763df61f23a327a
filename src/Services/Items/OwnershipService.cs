namespace Zidaz.Services;

/// <summary>Base class of the services that deal with somebody's possessions.</summary>
public abstract class OwnershipService : Service
{
    private protected ItemCatalogue Catalogue => field ??= ItemCatalogue.Of(Options);

    private protected InventoryRepository Inventory => field ??= new InventoryRepository(Database, Catalogue);

    private protected PetRepository Pets => field ??= new PetRepository(Database);

    private protected string Owner(Call call) => Inventory.OwnerOf(call.Session!);

    /// <summary>Returns the family member that a form field names. Throws 403 for anybody else.</summary>
    private protected string FamilyMember(Call call, string field)
    {
        var user = call[field].ToLowerInvariant();
        return Database.Value<string>(
            "SELECT guid FROM families WHERE id = @0 AND guid = @1 UNION SELECT guid FROM children WHERE family = @0 AND guid = @1",
            call.FamilyId,
            user
        ) ?? throw new CallException(403, "another family's things");
    }
}
