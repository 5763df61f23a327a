namespace Zidaz.Services;

/// <summary>Web service that changes a parent's account and children's profiles.</summary>
public sealed class MembershipService : OwnershipService
{
    public override string Path => "/Common/MembershipWebService.asmx/";

    private FamilyRepository Accounts => field ??= new FamilyRepository(Database);

    [Call]
    public object GetChildList(Call call) =>
        new ChildListInfo { ChildInfo = Accounts.ChildrenOf(call.FamilyId).ConvertAll(child => child.Guid) };

    [Call]
    public object UpdateChild(Call call)
    {
        if (call.Session!.ChildId != null)
            throw new CallException(403, "only a grown-up changes a child's details");
        var request = call.Record<UpdateChildRequest>("childrequest");
        return new UpdateChildResponse
        {
            ChildResponse = [.. (request.ChildRequest ?? []).Select(change => Apply(call.FamilyId, change))],
        };
    }

    [Call]
    public object UpdateParent(Call call)
    {
        var change = call.Record<UpdateParentRequest>("parentData");
        var family = Accounts.ById(call.FamilyId);
        if (call.Session!.ChildId != null || family?.Email == null)
            return MembershipUserStatus.InvalidApiToken;
        if (
            Accounts.CheckPassword(family.Email, change.CurrentPassword ?? "", change.NewPassword?.Length > 0).Status
            is not MembershipUserStatus.Success
                and var refusal
        )
            return refusal;
        // Everything is validated before anything changes: after a rejection the old password must still work.
        var password = change.NewPassword ?? "";
        var email = change.NewUserName?.Trim() ?? "";
        if (password.Length > 0 && !PasswordHasher.IsValidLength(password))
            return MembershipUserStatus.PasswordLengthMismatch;
        if (MailedPassword.IsOne(password))
            return MembershipUserStatus.PasswordIsOfSameCharacter;
        if (email.Length > 0 && !RegistrationRules.IsEmailAddress(email))
            return MembershipUserStatus.InvalidEmail;
        if (email.Length > 0 && Accounts.ByEmail(email) is { } other && other.Id != family.Id)
            return MembershipUserStatus.DuplicateEmail;
        if (password.Length > 0)
        {
            Accounts.ChangePassword(family.Id, password, call.Session.Token);
            Outbox.DeleteRecoveryEmails(Options, family.Id);
        }
        if (email.Length > 0)
            Database.Execute("UPDATE accounts SET email = @1 WHERE family = @0", family.Id, email);
        Database.Execute(
            "UPDATE accounts SET first = COALESCE(@1, first), last = COALESCE(@2, last), locale = COALESCE(@3, locale) WHERE family = @0",
            family.Id,
            change.FirstName,
            change.LastName,
            change.Locale
        );
        return MembershipUserStatus.Success;
    }

    private ChildResponse Apply(long family, ChildRequest change)
    {
        var siblings = Accounts.ChildrenOf(family);
        var child = siblings.Find(candidate => candidate.Guid == change.ChildUserID.ToString());
        var name = change.ChildName?.Trim() ?? child?.Name ?? "";
        var reason =
            child == null ? "This child is no longer part of your family."
            : name.Length is 0 or > RegistrationRules.MaxNameLength ? "Please choose a shorter name."
            : siblings.Exists(other =>
                other.Id != child.Id && other.Name.Equals(name, StringComparison.OrdinalIgnoreCase)
            )
                ? "Another child already has this name."
            : change.ChildDOB > Database.Now.AddDays(1) ? "This birthday is in the future."
            : null;
        if (reason == null && change.ChildGrade != null && change.ChildGrade != child!.Grade)
            new AchievementLedger(Database, AchievementLevels.Of(Options), Inventory, Catalogue).RedeemAll(child.Guid);
        if (reason == null)
            Accounts.ChangeChild(
                child!.Id,
                name,
                change.ChildDOB,
                change.ChildGender == null ? null : FamilyRepository.ParseGender(change.ChildGender),
                null,
                change.ChildGrade
            );
        return new ChildResponse
        {
            ChildUserID = change.ChildUserID,
            Status = reason == null,
            Reason = reason,
        };
    }
}
