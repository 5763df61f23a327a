namespace Zidaz.Services;

/// <summary>New parents, and children who leave.</summary>
public sealed class RegistrationV3Service : Service
{
    public override string Path => "/Common/V3/RegistrationWebService.asmx/";

    private Families Accounts => field ??= new Families(Database);

    [Call(Open = true, Enciphers = true)]
    public object RegisterParent(Call call)
    {
        var data = call.Record<ParentRegistrationData>("parentRegistrationData", enciphered: true);
        if (Registration.Refuse(data) is { } refusal)
            return Refuse(refusal);
        var guestName = data.ChildList?.Find(child => child.IsGuest == true)?.GuestUserName;
        var guest = guestName == null ? null : Accounts.ByGuestName(guestName);
        var child = data.ChildList?.Find(candidate => !string.IsNullOrEmpty(candidate.ChildName))
            ?? data.ChildList?.FirstOrDefault();
        if (child == null)
            return Refuse(MembershipUserStatus.NoChildData);
        if (Registration.Refuse(child, guest != null) is { } childRefusal)
            return Refuse(childRefusal);
        if (Accounts.ByEmail(data.Email!) != null)
            return Refuse(MembershipUserStatus.DuplicateEmail);

        var gender = Families.ReadGender(child.Gender);
        long family;
        if (guest != null && Accounts.ChildrenOf(guest.Id) is [var player, ..])
        {
            family = guest.Id;
            Accounts.Register(guest, data.Email!, data.Password!, data.Locale);
            Accounts.ChangeChild(
                player.Id,
                child.ChildName!,
                child.BirthDate,
                gender == Gender.Unknown ? null : gender,
                Registration.AgeOf(child),
                player.Grade ?? Registration.GradeOf(child)
            );
        }
        else
        {
            family = Accounts.Add(data.Email, data.Password, data.Locale, null, agreed: true);
            Accounts.AddChild(
                family,
                child.ChildName!,
                child.BirthDate,
                gender,
                Registration.AgeOf(child),
                Registration.GradeOf(child)
            );
        }
        Database.Execute(
            "UPDATE accounts SET mails = @1 WHERE family = @0",
            family,
            data.EmailNotification == EmailNotification.Optin ? 1 : 0
        );
        Database.IsCopyDue = true;
        return new RegistrationResult
        {
            Status = MembershipUserStatus.Success,
            UserID = Accounts.ById(family)!.Guid,
            ApiToken = Sessions.Issue(Database, family, null),
        };
    }

    [Call(Signs = "userID")]
    public object DeleteProfile(Call call)
    {
        if (call.Session!.ChildId != null)
            throw new CallException(403, "only a grown-up removes a child");
        var guid = call["userID"];
        var child = Accounts
            .ChildrenOf(call.FamilyId)
            .Find(candidate => candidate.Guid.Equals(guid, StringComparison.OrdinalIgnoreCase));
        if (child == null)
            return Database.Value<int>("SELECT COUNT(*) FROM children WHERE guid = @0", guid) > 0
                ? DeleteProfileStatus.PROFILE_NOT_OWNED_BY_THIS_OWNER
                : DeleteProfileStatus.PROFILE_NOT_FOUND;
        Database.Execute("DELETE FROM children WHERE id = @0", child.Id);
        // Else a rescue could bring it back from today's.
        Database.IsCopyDue = true;
        return DeleteProfileStatus.SUCCESS;
    }

    private static RegistrationResult Refuse(MembershipUserStatus status) => new() { Status = status };
}
