namespace Zidaz.Services;

/// <summary>Web service that validates session tokens and tells whose they are.</summary>
public sealed class AuthenticationService : Service
{
    public override string Path => "/Common/AuthenticationWebService.asmx/";

    [Call(AllowsAnonymous = true)]
    public object IsValidApiToken_V2(Call call)
    {
        if (call.Session != null)
            return ApiTokenStatus.TokenValid;
        var replaced = Database.Value<long?>(
            "SELECT replaced FROM tokens WHERE token = @0",
            call["apiToken"].ToLowerInvariant()
        );
        return replaced == 1 ? ApiTokenStatus.UserLoggedInFromAnotherLocation : ApiTokenStatus.TokenNotFound;
    }

    [Call(AllowsAnonymous = true)]
    public object IsValidApiToken(Call call) => call.Session != null;

    [Call]
    public object GetValidatedUserID(Call call) =>
        Guid.Parse(
            call.Session!.ChildId is { } child
                ? Database.Value<string>("SELECT guid FROM children WHERE id = @0", child)!
                : Database.Value<string>("SELECT guid FROM families WHERE id = @0", call.FamilyId)!
        );

    /// <summary>Returns the child or parent that the token belongs to.</summary>
    [Call]
    public object GetUserInfoByApiToken(Call call)
    {
        var accounts = new FamilyRepository(Database);
        return call.Session!.ChildId is { } child
            ? Describe(accounts.ChildById(child)!, accounts.ById(call.FamilyId)!, Database.Now)
            : Describe(accounts.ById(call.FamilyId)!);
    }

    internal static UserInfo Describe(Child child, Family family, DateTime now) =>
        new()
        {
            UserID = child.Guid,
            ParentUserID = family.Guid,
            Username = child.Name,
            FirstName = child.FirstName ?? child.Name,
            LastName = child.LastName,
            BirthDate = child.BirthDate,
            GenderID = child.Gender,
            Age = child.AgeOn(now),
            Locale = family.Locale,
            IsApproved = true,
            CreationDate = child.Created,
            RegistrationDate = family.Email == null ? null : child.Created,
        };

    private static UserInfo Describe(Family family) =>
        new()
        {
            UserID = family.Guid,
            Username = family.Email ?? family.GuestName,
            FirstName = family.FirstName,
            LastName = family.LastName,
            Locale = family.Locale,
            IsApproved = family.Email != null,
        };
}
