namespace Zidaz.Services;

/// <summary>More children for a parent.</summary>
public sealed class RegistrationV4Service : Service
{
    public override string Path => "/Common/V4/RegistrationWebService.asmx/";

    private Families Accounts => field ??= new Families(Database);

    [Call(Token = "parentApiToken", Signs = "childRegistrationData", Enciphers = true)]
    public object RegisterChild(Call call)
    {
        if (call.Session!.ChildId != null)
            throw new CallException(403, "only a grown-up adds a child");
        var data = call.Record<ChildRegistrationData>("childRegistrationData", enciphered: true);
        var guest =
            data.IsGuest == true && data.GuestUserName != null ? Accounts.ByGuestName(data.GuestUserName) : null;
        if (Registration.Refuse(data, guest != null) is { } refusal)
            return new RegistrationResult { Status = refusal };
        var siblings = Accounts.ChildrenOf(call.FamilyId);
        if (siblings.Count >= Families.MostChildren)
            return new RegistrationResult { Status = MembershipUserStatus.MaxChildReached };
        var names = siblings.ConvertAll(child => child.Name);
        if (names.Contains(data.ChildName!.Trim(), StringComparer.OrdinalIgnoreCase))
            return new RegistrationResult
            {
                Status = MembershipUserStatus.DuplicateUserName,
                Suggestions = Registration.Suggest(data.ChildName.Trim(), names),
            };

        var gender = Families.ReadGender(data.Gender);
        var id =
            guest != null && Accounts.ChildrenOf(guest.Id) is [var player, ..]
                ? Adopt(call.FamilyId, guest, player, data, gender)
                : Accounts.AddChild(
                    call.FamilyId,
                    data.ChildName,
                    data.BirthDate,
                    gender,
                    Registration.AgeOf(data),
                    Registration.GradeOf(data)
                );
        return new RegistrationResult { Status = MembershipUserStatus.Success, UserID = Accounts.ChildById(id)!.Guid };
    }

    /// <summary>Accounts at home need no activation.</summary>
    [Call(Signs = "activationReminderRequest")]
    public object SendAccountActivationReminder(Call call) => ActivationReminderResponse.ACCOUNT_ALREADY_ACTIVATED;

    // The guest's child moves in with all that it has.
    private long Adopt(long family, Family guest, Child player, ChildRegistrationData data, Gender gender)
    {
        Accounts.Move(player, family);
        Accounts.ChangeChild(
            player.Id,
            data.ChildName!,
            data.BirthDate,
            gender == Gender.Unknown ? null : gender,
            Registration.AgeOf(data),
            player.Grade ?? Registration.GradeOf(data)
        );
        if (Accounts.ChildrenOf(guest.Id).Count == 0)
            Accounts.Dissolve(guest, family);
        return player.Id;
    }
}
