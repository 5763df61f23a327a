namespace Zidaz.Services;

public sealed partial class AuthenticationV3Service
{
    private const string RecoveryAttempts = "recovery";

    public override string[] Migrations => FamilyRepository.Migrations;

    private FamilyRepository Accounts => field ??= new FamilyRepository(Database);

    [Call(AllowsAnonymous = true, EncryptsReply = true)]
    public object LoginParent(Call call)
    {
        var data = call.Record<ParentLoginData>("parentLoginData", encrypted: true);
        var (status, family) = Accounts.LogIn(data.UserName ?? "", data.Password ?? "");
        if (family == null)
            return new ParentLoginInfo { Status = status };
        DeleteRecoveryEmail(family, data.Password!);
        if (!family.HasAcceptedTerms)
        {
            if (!HasAccepted(data.UserPolicy))
                return new ParentLoginInfo { Status = MembershipUserStatus.UserPolicyNotAccepted };
            Accounts.AcceptTerms(family.Id);
        }
        var guest = call.Has("guestUserName") ? Accounts.ByGuestName(call.Decrypt("guestUserName")) : null;
        var isFull = guest != null && !Accounts.MergeGuest(family.Id, guest);
        var info = StartSession(family);
        info.GuestStaysOutside = isFull ? true : null;
        return info;
    }

    [Call]
    public object RememberDevice(Call call) =>
        call.Session!.ChildId == null
            ? TripleDES.EncryptUnicode(Accounts.RememberDevice(call.FamilyId), Options.Secret)!
            : throw new CallException(403, "a child can't open the parent's account");

    [Call(AllowsAnonymous = true)]
    public object ForgetDevice(Call call)
    {
        Accounts.ForgetDevice(call.Decrypt("password"));
        return true;
    }

    [Call(AllowsAnonymous = true, EncryptsReply = true)]
    public object LoginGuest(Call call)
    {
        var data = call.Record<GuestLoginData>("guestLoginData", encrypted: true);
        if (string.IsNullOrWhiteSpace(data.UserName))
            return new ParentLoginInfo { Status = MembershipUserStatus.InvalidUserName };
        if (Accounts.ByGuestName(data.UserName) is { } known)
        {
            // A repeated request, whose first reply was lost, may bring a corrected name and school year.
            if (
                data.Grade != null
                && !string.IsNullOrWhiteSpace(data.ChildName)
                && Accounts.ChildrenOf(known.Id) is [var child]
            )
                Accounts.ChangeChild(child.Id, data.ChildName, null, null, null, data.Grade);
            return StartSession(known);
        }
        if (Accounts.ByFormerGuest(data.UserName) is { } family)
            return new ParentLoginInfo { Status = MembershipUserStatus.GuestAccountNotAnonymous, Email = family.Email };
        if (!HasAccepted(data.UserPolicy))
            return new ParentLoginInfo { Status = MembershipUserStatus.UserPolicyNotAccepted };
        var added = Accounts.Add(null, null, data.Locale, data.UserName, agreed: true);
        // A game that tells no name already had a guest here, whose data is lost.
        var name = string.IsNullOrWhiteSpace(data.ChildName) ? "Guest" : data.ChildName;
        Accounts.AddChild(added, name, null, Gender.Unknown, null, data.Grade);
        return StartSession(Accounts.ById(added)!);
    }

    [Call(TokenField = "parentApiToken", SignedFields = "childUserID locale", EncryptsReply = true)]
    public object LoginChild(Call call)
    {
        if (call.Session!.ChildId != null)
            throw new CallException(403, "only a grown-up logs a child in");
        var guid = call.Decrypt("childUserID");
        var child = Accounts
            .ChildrenOf(call.FamilyId)
            .Find(candidate => candidate.Guid.Equals(guid, StringComparison.OrdinalIgnoreCase));
        if (child == null)
            return new ChildLoginInfo { ParentTokenStatus = ApiTokenStatus.TokenNotFound };
        var token = Sessions.Issue(Database, call.FamilyId, child.Id);
        return new ChildLoginInfo
        {
            ApiToken = token,
            OrvaloToken = token,
            ParentTokenStatus = ApiTokenStatus.TokenValid,
        };
    }

    /// <summary>Checks a password without logging in. The reply is empty while login attempts are rate-limited.</summary>
    [Call(AllowsAnonymous = true)]
    public object? AuthenticateUser(Call call)
    {
        var password = call.Decrypt("password");
        var (status, family) = Accounts.CheckPassword(call.Decrypt("username"), password);
        if (family != null)
            DeleteRecoveryEmail(family, password);
        return status == MembershipUserStatus.LoginAttemptsTooMany ? null : status == MembershipUserStatus.Success;
    }

    /// <summary>Emails a one-time recovery password that expires after an hour.</summary>
    [Call(AllowsAnonymous = true)]
    public object RecoverPassword(Call call)
    {
        var email = call["email"];
        if (Accounts.IsRateLimited(RecoveryAttempts, email, 3, TimeSpan.FromHours(1)))
            return MembershipUserStatus.PasswordRecoveryAttemptsTooMany;
        Accounts.RecordAttempt(RecoveryAttempts, email);
        if (Accounts.ByEmail(email) is not { Email: { } address } family)
            return MembershipUserStatus.InvalidEmail;
        Outbox.DeleteRecoveryEmails(Options, family.Id);
        Outbox.Send(
            Options,
            address,
            "Your password for Zidaz",
            $"Hello,\r\n\r\nYou can log in with this password once, within an hour: {Accounts.CreateRecoveryPassword(family.Id)}\r\nYou will then be asked to choose a new one.\r\n\r\nIf you didn't ask for this, you don't need to do anything: your old password still works.",
            onFailed: Options.OnEmailFailed,
            passwordOf: family.Id
        );
        return MembershipUserStatus.Success;
    }

    private void DeleteRecoveryEmail(Family family, string password)
    {
        if (MailedPassword.IsOne(password))
            Outbox.DeleteRecoveryEmails(Options, family.Id);
    }

    private static bool HasAccepted(UserPolicy? policy) => policy is { TermsAndConditions: true, PrivacyPolicy: true };

    private ParentLoginInfo StartSession(Family family)
    {
        var token = Sessions.Issue(Database, family.Id, null);
        return new ParentLoginInfo
        {
            Status = MembershipUserStatus.Success,
            UserName = family.Email ?? family.GuestName,
            Email = family.Email,
            FirstName = family.FirstName,
            LastName = family.LastName,
            UserID = family.Guid,
            ApiToken = token,
            OrvaloToken = token,
            ChildList = [.. Accounts.ChildrenOf(family.Id).Select(StartChildSession)],
        };
    }

    private UserLoginInfo StartChildSession(Child child)
    {
        var token = Sessions.Issue(Database, child.FamilyId, child.Id);
        return new UserLoginInfo
        {
            UserName = child.Name,
            FirstName = child.FirstName,
            LastName = child.LastName,
            UserID = child.Guid,
            ApiToken = token,
            OrvaloToken = token,
            Grade = child.Grade,
        };
    }
}
