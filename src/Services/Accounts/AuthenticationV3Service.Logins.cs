namespace Zidaz.Services;

public sealed partial class AuthenticationV3Service
{
    private const string RecoveryAttempts = "recovery";

    public override string[] Steps => Families.Steps;

    private Families Accounts => field ??= new Families(Database);

    [Call(Open = true, Enciphers = true)]
    public object LoginParent(Call call)
    {
        var data = call.Record<ParentLoginData>("parentLoginData", enciphered: true);
        var (status, family) = Accounts.LogIn(data.UserName ?? "", data.Password ?? "");
        if (family == null)
            return new ParentLoginInfo { Status = status };
        ForgetLetter(family, data.Password!);
        if (!family.HasAgreed)
        {
            if (!Agrees(data.UserPolicy))
                return new ParentLoginInfo { Status = MembershipUserStatus.UserPolicyNotAccepted };
            Accounts.Agree(family.Id);
        }
        var guest = call.Has("guestUserName") ? Accounts.ByGuestName(call.Deciphered("guestUserName")) : null;
        var isFull = guest != null && !Accounts.Adopt(family.Id, guest);
        var info = Welcome(family);
        info.GuestStaysOutside = isFull ? true : null;
        return info;
    }

    [Call]
    public object RememberDevice(Call call) =>
        call.Session!.ChildId == null
            ? TripleDES.EncryptUnicode(Accounts.RememberDevice(call.FamilyId), Options.Secret)!
            : throw new CallException(403, "a child can't open the parent's account");

    [Call(Open = true)]
    public object ForgetDevice(Call call)
    {
        Accounts.ForgetDevice(call.Deciphered("password"));
        return true;
    }

    [Call(Open = true, Enciphers = true)]
    public object LoginGuest(Call call)
    {
        var data = call.Record<GuestLoginData>("guestLoginData", enciphered: true);
        if (string.IsNullOrWhiteSpace(data.UserName))
            return new ParentLoginInfo { Status = MembershipUserStatus.InvalidUserName };
        if (Accounts.ByGuestName(data.UserName) is { } known)
        {
            // The first page asks again if its first answer was lost: then it may know better how the child is called, and how old it is.
            if (
                data.Grade != null
                && !string.IsNullOrWhiteSpace(data.ChildName)
                && Accounts.ChildrenOf(known.Id) is [var child]
            )
                Accounts.ChangeChild(child.Id, data.ChildName, null, null, null, data.Grade);
            return Welcome(known);
        }
        if (Accounts.ByFormerGuest(data.UserName) is { } family)
            return new ParentLoginInfo { Status = MembershipUserStatus.GuestAccountNotAnonymous, Email = family.Email };
        if (!Agrees(data.UserPolicy))
            return new ParentLoginInfo { Status = MembershipUserStatus.UserPolicyNotAccepted };
        var added = Accounts.Add(null, null, data.Locale, data.UserName, agreed: true);
        // The game shows this name as "Guest".
        var name = string.IsNullOrWhiteSpace(data.ChildName)
            ? data.UserName + TripleDES.EncryptUnicode("child", Options.Secret)
            : data.ChildName;
        Accounts.AddChild(added, name, null, Gender.Unknown, null, data.Grade);
        return Welcome(Accounts.ById(added)!);
    }

    [Call(Token = "parentApiToken", Signs = "childUserID locale", Enciphers = true)]
    public object LoginChild(Call call)
    {
        var guid = call.Deciphered("childUserID");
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

    /// <summary>After too many wrong passwords there is no answer for a while.</summary>
    [Call(Open = true)]
    public object? AuthenticateUser(Call call)
    {
        var password = call.Deciphered("password");
        var (status, family) = Accounts.Check(call.Deciphered("username"), password);
        if (family != null)
            ForgetLetter(family, password);
        return status == MembershipUserStatus.LoginAttemptsTooMany ? null : status == MembershipUserStatus.Success;
    }

    /// <summary>Emails a one-time recovery password that expires after an hour.</summary>
    [Call(Open = true)]
    public object RecoverPassword(Call call)
    {
        var email = call["email"];
        if (Accounts.TriesTooOften(RecoveryAttempts, email, 3, TimeSpan.FromHours(1)))
            return MembershipUserStatus.PasswordRecoveryAttemptsTooMany;
        Accounts.NoteAttempt(RecoveryAttempts, email);
        if (Accounts.ByEmail(email) is not { Email: { } address } family)
            return MembershipUserStatus.InvalidEmail;
        Outbox.DropPasswords(Options, family.Id);
        Outbox.Send(
            Options,
            address,
            "Your password for Zidaz",
            $"Hello,\r\n\r\nYou can log in with this password once, within an hour: {Accounts.LendPassword(family.Id)}\r\nYou will then be asked to choose a new one.\r\n\r\nIf you didn't ask for this, you don't need to do anything: your old password still works.",
            onKept: Options.KeepsLetter,
            passwordOf: family.Id
        );
        return MembershipUserStatus.Success;
    }

    private void ForgetLetter(Family family, string password)
    {
        if (MailedPassword.IsOne(password))
            Outbox.DropPasswords(Options, family.Id);
    }

    private static bool Agrees(UserPolicy? policy) => policy is { TermsAndConditions: true, PrivacyPolicy: true };

    private ParentLoginInfo Welcome(Family family)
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
            ChildList = [.. Accounts.ChildrenOf(family.Id).Select(Introduce)],
        };
    }

    private UserLoginInfo Introduce(Child child)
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
