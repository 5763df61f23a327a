namespace Zidaz.Services;

/// <summary>Web service that adds more children to a parent's account.</summary>
public sealed class RegistrationV4Service : Service
{
    public override string Path => "/Common/V4/RegistrationWebService.asmx/";

    private FamilyRepository Accounts => field ??= new FamilyRepository(Database);

    [Call(TokenField = "parentApiToken", SignedFields = "childRegistrationData", EncryptsReply = true)]
    public object RegisterChild(Call call)
    {
        if (call.Session!.ChildId != null)
            throw new CallException(403, "only a grown-up adds a child");
        var data = call.Record<ChildRegistrationData>("childRegistrationData", encrypted: true);
        var guest =
            data.IsGuest == true && data.GuestUserName != null ? Accounts.ByGuestName(data.GuestUserName) : null;
        if (RegistrationRules.Validate(data, guest != null, Database.Now) is { } refusal)
            return new RegistrationResult { Status = refusal };
        var siblings = Accounts.ChildrenOf(call.FamilyId);
        if (siblings.Count >= FamilyRepository.MaxChildren)
            return new RegistrationResult { Status = MembershipUserStatus.MaxChildReached };
        var names = siblings.ConvertAll(child => child.Name);
        if (names.Contains(data.ChildName!.Trim(), StringComparer.OrdinalIgnoreCase))
            return new RegistrationResult
            {
                Status = MembershipUserStatus.DuplicateUserName,
                Suggestions = RegistrationRules.SuggestNames(data.ChildName.Trim(), names),
            };

        var gender = FamilyRepository.ParseGender(data.Gender);
        var id =
            guest != null && Accounts.ChildrenOf(guest.Id) is [var player, ..]
                ? MergeGuest(call.FamilyId, guest, player, data, gender)
                : Accounts.AddChild(
                    call.FamilyId,
                    data.ChildName,
                    data.BirthDate,
                    gender,
                    RegistrationRules.AgeOf(data),
                    RegistrationRules.GradeOf(data)
                );
        return new RegistrationResult { Status = MembershipUserStatus.Success, UserID = Accounts.ChildById(id)!.Guid };
    }

    /// <summary>Accounts at home need no activation.</summary>
    [Call(SignedFields = "activationReminderRequest")]
    public object SendAccountActivationReminder(Call call) => ActivationReminderResponse.ACCOUNT_ALREADY_ACTIVATED;

    // Moves the guest's child, with all its progress, into the family.
    private long MergeGuest(long family, Family guest, Child player, ChildRegistrationData data, Gender gender)
    {
        Accounts.MoveChild(player, family);
        Accounts.ChangeChild(
            player.Id,
            data.ChildName!,
            data.BirthDate,
            gender == Gender.Unknown ? null : gender,
            RegistrationRules.AgeOf(data),
            player.Grade ?? RegistrationRules.GradeOf(data)
        );
        if (Accounts.ChildrenOf(guest.Id).Count == 0)
            Accounts.DeleteGuest(guest, family);
        return player.Id;
    }
}
