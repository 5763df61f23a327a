namespace Zidaz.Services;

/// <summary>Web service that registers parents and deletes children's profiles.</summary>
public sealed class RegistrationV3Service : Service
{
    public override string Path => "/Common/V3/RegistrationWebService.asmx/";

    private FamilyRepository Accounts => field ??= new FamilyRepository(Database);

    [Call(AllowsAnonymous = true, EncryptsReply = true)]
    public object RegisterParent(Call call)
    {
        var data = call.Record<ParentRegistrationData>("parentRegistrationData", encrypted: true);
        if (RegistrationRules.Validate(data) is { } refusal)
            return Reject(refusal);
        if (Accounts.ByEmail(data.Email!) != null)
            return Reject(MembershipUserStatus.DuplicateEmail);
        var guestName = data.ChildList?.Find(child => child.IsGuest == true)?.GuestUserName;
        var guest = guestName == null ? null : Accounts.ByGuestName(guestName);
        var child = data.ChildList?.Find(candidate => !string.IsNullOrEmpty(candidate.ChildName))
            ?? data.ChildList?.FirstOrDefault();
        if (child == null)
            return Reject(MembershipUserStatus.NoChildData);
        if (RegistrationRules.Validate(child, guest != null, Database.Now) is { } childRefusal)
            return Reject(childRefusal);

        var gender = FamilyRepository.ParseGender(child.Gender);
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
                RegistrationRules.AgeOf(child),
                player.Grade ?? RegistrationRules.GradeOf(child)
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
                RegistrationRules.AgeOf(child),
                RegistrationRules.GradeOf(child)
            );
        }
        // Consent to news by email. This version sends none, only emails about the children and those that a parent asks for.
        Database.Execute(
            "UPDATE accounts SET mails = @1 WHERE family = @0",
            family,
            data.EmailNotification == EmailNotification.Optin ? 1 : 0
        );
        Database.IsBackupDue = true;
        return new RegistrationResult
        {
            Status = MembershipUserStatus.Success,
            UserID = Accounts.ById(family)!.Guid,
            ApiToken = Sessions.Issue(Database, family, null),
        };
    }

    [Call(SignedFields = "userID")]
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
        RemovalBackup.Make(Database, Options.Clock);
        Database.Execute("DELETE FROM children WHERE id = @0", child.Id);
        Outbox.DeleteAbout(Options, child.Id);
        // Otherwise a recovery from today's backup could bring the child back.
        Database.IsBackupDue = true;
        return DeleteProfileStatus.SUCCESS;
    }

    private static RegistrationResult Reject(MembershipUserStatus status) => new() { Status = status };
}
