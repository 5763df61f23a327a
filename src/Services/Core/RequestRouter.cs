namespace Zidaz.Services;

using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

/// <summary>Request router: finds the endpoint, authenticates the call and runs it in a transaction. Retries run only once.</summary>
internal sealed class RequestRouter
{
    // SQLite's result code for a full disk.
    private const int DiskFull = 13;

    /// <summary>An endpoint for form posts.</summary>
    private sealed record Endpoint(Service Service, MethodInvoker Invoker, CallAttribute Rules);

    private readonly Dictionary<string, Endpoint> mEndpoints = new(StringComparer.OrdinalIgnoreCase);
    private readonly HomeServerOptions mOptions;
    private readonly Database mDatabase;
    private readonly RestRouter mRest;

    public RequestRouter(HomeServerOptions options, Database database, params Service[] others)
    {
        mOptions = options;
        mDatabase = database;
        mRest = new RestRouter(options, database);
        var kinds = typeof(RequestRouter)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Service)) && !type.IsAbstract);
        Service[] services = [.. kinds.Select(kind => (Service)Activator.CreateInstance(kind)!), .. others];
        database.Migrate([
            ("/", Sessions.Migrations),
            .. services.Select(service => (service.MigrationsName, service.Migrations)),
        ]);
        foreach (var service in services)
        {
            service.Options = options;
            service.Database = database;
            foreach (var method in service.GetType().GetMethods())
            {
                if (method.GetCustomAttribute<CallAttribute>() is { } rules)
                    mEndpoints.Add(
                        service.Path + method.Name,
                        new Endpoint(service, MethodInvoker.Create(method), rules)
                    );
                if (method.GetCustomAttribute<RestAttribute>() is { } rest)
                    mRest.Add(service, method, rest);
            }
        }
        foreach (var service in services)
            service.Prepare();
    }

    public async Task Handle(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        var isForm = mEndpoints.TryGetValue(path, out var endpoint);
        string body;
        try
        {
            body = isForm ? await HandleForm(context.Request, endpoint!) : await mRest.Handle(context.Request);
            if (endpoint?.Rules.SignedFields != null)
                mOptions.OnDiskSpaceChecked(true);
        }
        catch (Microsoft.Data.Sqlite.SqliteException e) when (e.SqliteErrorCode == DiskFull)
        {
            mOptions.OnDiskSpaceChecked(false);
            context.Response.StatusCode = StatusCodes.Status507InsufficientStorage;
            return;
        }
        catch (CallException e)
        {
            mOptions.Log($"{path}: refused with {e.Status}, {e.Message}");
            context.Response.StatusCode = e.Status;
            return;
        }
        catch (Exception e) when (e is BadHttpRequestException or InvalidDataException)
        {
            mOptions.Log($"{path}: refused, {e.Message}");
            context.Response.StatusCode = (e as BadHttpRequestException)?.StatusCode ?? StatusCodes.Status400BadRequest;
            return;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            mOptions.Warn($"{path}: {e.GetType().Name}: {e.Message}\n{e.StackTrace}");
            context.Response.StatusCode = 500;
            return;
        }
        context.Response.Headers["SIGNATURE"] = Utilities.GetMd5Hash(mOptions.Secret + body);
        context.Response.ContentType = isForm ? "text/xml; charset=utf-8" : "application/json";
        await context.Response.WriteAsync(body);
    }

    private async Task<string> HandleForm(HttpRequest request, Endpoint endpoint)
    {
        if (!request.HasFormContentType)
            throw new CallException(400, "no form");
        IFormCollection form;
        try
        {
            form = await request.ReadFormAsync();
        }
        catch (Exception e) when (e is IOException and not BadHttpRequestException or NotSupportedException)
        {
            throw new CallException(400, "a form that can't be read");
        }
        var fields = form.ToDictionary(field => field.Key, field => field.Value.ToString());
        return await mDatabase.RunInTransaction(() => RunOnce(endpoint, fields));
    }

    // Makes signed posts idempotent: a retry after a lost reply has the same timestamp and signature, and gets the first reply again.
    private string RunOnce(Endpoint endpoint, Dictionary<string, string> form)
    {
        var rules = endpoint.Rules;
        if (!string.Equals(form.GetValueOrDefault("apiKey"), mOptions.ApiKey, StringComparison.OrdinalIgnoreCase))
            throw new CallException(403, "wrong key");
        var token = form.GetValueOrDefault(rules.TokenField, "").ToLowerInvariant();
        var session = Sessions.Find(mDatabase, token, rules.AcceptsReplacedToken);
        if (session == null && !rules.AllowsAnonymous)
            throw new CallException(401, "no valid token");
        if (rules.SignedFields == null)
            return Run(endpoint, form, session);

        var ticks = form.GetValueOrDefault("ticks", "");
        var signature = form.GetValueOrDefault("signature", "");
        CheckSignature(rules, form, ticks, signature);
        if (
            mDatabase.Value<string>(
                "SELECT body FROM replies WHERE token = @0 AND ticks = @1 AND signature = @2",
                token,
                ticks,
                signature
            ) is
            { } first
        )
            return first;
        var body = Run(endpoint, form, session);
        mDatabase.Execute(
            "INSERT INTO replies (token, ticks, signature, body, at) VALUES (@0, @1, @2, @3, @4)",
            token,
            ticks,
            signature,
            body,
            mDatabase.Now
        );
        return body;
    }

    private void CheckSignature(CallAttribute rules, Dictionary<string, string> form, string ticks, string signature)
    {
        var text = new StringBuilder(ticks).Append(mOptions.Secret).Append(form.GetValueOrDefault(rules.TokenField));
        foreach (var field in rules.SignedFields!.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            text.Append(form.GetValueOrDefault(field));
        var expected = Encoding.ASCII.GetBytes(Utilities.GetMd5Hash(text.ToString()));
        if (ticks.Length == 0 || !CryptographicOperations.FixedTimeEquals(expected, Encoding.UTF8.GetBytes(signature)))
            throw new CallException(403, "wrong signature");
    }

    private string Run(Endpoint endpoint, Dictionary<string, string> form, Session? session)
    {
        var reply = endpoint.Invoker.Invoke(endpoint.Service, new Call(form, mOptions.Secret, session));
        if (reply is null)
            return "";
        var text = XmlRecords.Write(reply, reply.GetType(), "utf-8");
        return endpoint.Rules.EncryptsReply
            ? XmlRecords.Write(DEZidaz.TripleDES.EncryptUnicode(text, mOptions.Secret)!, typeof(string), "utf-8")
            : text;
    }
}
