namespace Zidaz.Services;

using static DEZidaz.Mail.MailService;

/// <summary>Web service that emails parents about a child's achievements.</summary>
public sealed class MailWebService : Service
{
    public override string Path => "/Common/MailWebService.asmx/";

    /// <summary>Emails a certificate, and returns whether that worked. It may be for a sibling, so the text names no child.</summary>
    [Call]
    public object SendCertificateToParent(Call call) =>
        Send(
            call,
            call[ParamEmailSubject],
            "All the lessons in a land are done. The certificate is attached.",
            Convert.FromBase64String(call[ParamImageFile])
        );

    [Call]
    public object SendLessonCompletionEmail(Call call) =>
        Send(call, "The first lesson is done", "{0} has finished the first lesson in a new land.");

    [Call]
    public object EndOfContentToParent(Call call) =>
        Send(call, "All the lessons are done", "{0} has finished all the lessons for this year.");

    // A certificate's subject begins with the name of its child: "Mia's certificate from Zidaz - Harbor".
    private static Child? FindOwner(List<Child> children, string subject) =>
        children
            .Where(child => subject.StartsWith(child.Name, StringComparison.Ordinal))
            .MaxBy(child => child.Name.Length);

    private MailResponse Send(Call call, string subject, string text, byte[]? picture = null)
    {
        var families = new FamilyRepository(Database);
        // A guest account has no email address.
        if (families.ById(call.FamilyId)?.Email is not { } address)
            return new MailResponse { Result = MailResult.ValidationFailure, ErrorMessages = ["no address"] };
        var player = families.ChildById(call.ChildId)!;
        var owner = picture == null ? player : FindOwner(families.ChildrenOf(call.FamilyId), subject);
        var body = string.Format(System.Globalization.CultureInfo.InvariantCulture, text, player.Name);
        var isOnItsWay = Outbox.Send(
            Options,
            address,
            subject,
            body,
            picture,
            picture == null ? null : Options.OnEmailFailed,
            about: owner?.Id
        );
        return isOnItsWay || picture == null
            ? new MailResponse { Result = MailResult.Sent }
            : new MailResponse { Result = MailResult.ServiceError, ErrorMessages = ["no mail server"] };
    }
}
