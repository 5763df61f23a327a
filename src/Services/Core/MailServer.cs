namespace Zidaz.Services;

using System.Text.Json;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

/// <summary>SMTP client, with the settings that the family has entered in "mail-server.json" beside the database.</summary>
public sealed record MailServer
{
    public const string FileName = "mail-server.json";

    // Implicit TLS on this port, STARTTLS on all others.
    private const int ImplicitTlsPort = 465;

    // Timeout for a server that stops responding.
    private static readonly TimeSpan Timeout = TimeSpan.FromMinutes(1);

    public required string Host { get; init; }
    public int Port { get; init; } = 587;

    /// <summary>True to encrypt the connection with TLS.</summary>
    public bool IsSecure { get; init; } = true;
    public string User { get; init; } = "";
    public string Password { get; init; } = "";

    /// <summary>The sender's address.</summary>
    public required string From { get; init; }

    public static MailServer? Find(string dataFolder)
    {
        var file = Path.Combine(dataFolder, FileName);
        return File.Exists(file) ? JsonSerializer.Deserialize<MailServer>(File.ReadAllText(file)) : null;
    }

    /// <summary>Throws if the server rejects the message, has an invalid certificate, or offers no TLS although <see cref="IsSecure"/> is set.</summary>
    public async Task Send(string to, string subject, string text, byte[]? picture)
    {
        var body = new BodyBuilder { TextBody = text };
        if (picture != null)
            body.Attachments.Add("certificate.png", picture, new ContentType("image", "png"));
        using var message = new MimeMessage(
            [MailboxAddress.Parse(From)],
            [MailboxAddress.Parse(to)],
            subject,
            body.ToMessageBody()
        );
        using var limit = new CancellationTokenSource(Timeout);
        // Revocation lists are often unreachable, and the connection would fail.
        using var client = new SmtpClient { CheckCertificateRevocation = false };
        var security =
            !IsSecure ? SecureSocketOptions.None
            : Port == ImplicitTlsPort ? SecureSocketOptions.SslOnConnect
            : SecureSocketOptions.StartTls;
        await client.ConnectAsync(Host, Port, security, limit.Token);
        if (User.Length > 0)
            await client.AuthenticateAsync(User, Password, limit.Token);
        await client.SendAsync(message, limit.Token);
        // The message has been accepted, so a failing QUIT doesn't matter.
        await client.DisconnectAsync(quit: true, limit.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
    }
}
