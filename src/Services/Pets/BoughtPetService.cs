namespace Zidaz.Services;

using DEZidaz;
using DEZidaz.Pet;

/// <summary>Web service for pets that are bought rather than raised: the current one, and all adopted ones.</summary>
public sealed class BoughtPetService : OwnershipService
{
    internal const string Table = """
        CREATE TABLE IF NOT EXISTS bought_pets (owner TEXT NOT NULL, list TEXT NOT NULL, record TEXT NOT NULL, PRIMARY KEY (owner, list));
        CREATE TRIGGER IF NOT EXISTS bought_pets_of_child AFTER DELETE ON children BEGIN DELETE FROM bought_pets WHERE owner = old.guid; END;
        """;

    private const string Current = "current";
    private const string Adopted = "adopted";

    public override string Path => "/ContentServer/ContentWebService.asmx/";

    [Call]
    public object? GetCurrentPet(Call call) => Read(call, Current);

    [Call(SignedFields = "contentXML")]
    public object SetCurrentPet(Call call) => Save(call, Current);

    [Call(SignedFields = "")]
    public object DelCurrentPet(Call call) =>
        Database.Execute("DELETE FROM bought_pets WHERE owner = @0 AND list = @1", Owner(call), Current) >= 0;

    [Call]
    public object? GetAdoptedPet(Call call) => Read(call, Adopted);

    [Call(SignedFields = "contentXML")]
    public object SetAdoptedPet(Call call) => Save(call, Adopted);

    private PetData? Read(Call call, string list) =>
        Database.Value<string>("SELECT record FROM bought_pets WHERE owner = @0 AND list = @1", Owner(call), list)
            is { } text
            ? Utilities.DeserializeFromXml<PetData>(text)
            : null;

    private bool Save(Call call, string list)
    {
        var pets = call.Record<PetData>("contentXML");
        Database.Execute(
            "INSERT OR REPLACE INTO bought_pets (owner, list, record) VALUES (@0, @1, @2)",
            Owner(call),
            list,
            Utilities.SerializeToString(pets)
        );
        return true;
    }
}
