namespace Zidaz.Services;

using static DEZidaz.Mail.MailService;

/// <summary>Mails that tell a parent what a child has reached.</summary>
public sealed class MailWebService : Service
{
    public override string Path => "/Common/MailWebService.asmx/";

    /// <summary>Sends a certificate that a grown-up has asked for, and answers what became of it. Its picture names the child, who may be another than the one that plays.</summary>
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

    private MailResponse Send(Call call, string subject, string text, byte[]? picture = null)
    {
        var families = new Families(Database);
        // A guest has no address: there is nobody to tell.
        if (families.ById(call.FamilyId)?.Email is not { } address)
            return new MailResponse { Result = MailResult.ValidationFailure, ErrorMessages = ["no address"] };
        var letter = string.Format(
            System.Globalization.CultureInfo.InvariantCulture,
            text,
            families.ChildById(call.ChildId)!.Name
        );
        var isOnItsWay = Outbox.Send(
            Options,
            address,
            subject,
            letter,
            picture,
            picture == null ? null : Options.KeepsLetter
        );
        return isOnItsWay || picture == null
            ? new MailResponse { Result = MailResult.Sent }
            : new MailResponse { Result = MailResult.ServiceError, ErrorMessages = ["no mail server"] };
    }
}
