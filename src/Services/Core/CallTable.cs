namespace Zidaz.Services;

using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

/// <summary>Finds the operation behind a call, checks key, token and signature, and runs it once in one transaction.</summary>
internal sealed class CallTable
{
    private const int DiskFull = 13;

    private sealed record Operation(Service Service, MethodInvoker Invoker, CallAttribute Rules);

    private readonly Dictionary<string, Operation> mOperations = new(StringComparer.OrdinalIgnoreCase);
    private readonly HomeServerOptions mOptions;
    private readonly Database mDatabase;
    private readonly RestTable mRest;

    public CallTable(HomeServerOptions options, Database database, params Service[] others)
    {
        mOptions = options;
        mDatabase = database;
        mRest = new RestTable(options, database);
        var kinds = typeof(CallTable)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Service)) && !type.IsAbstract);
        Service[] services = [.. kinds.Select(kind => (Service)Activator.CreateInstance(kind)!), .. others];
        database.Update([("/", Sessions.Steps), .. services.Select(service => (service.StepsName, service.Steps))]);
        foreach (var service in services)
        {
            service.Options = options;
            service.Database = database;
            foreach (var method in service.GetType().GetMethods())
            {
                if (method.GetCustomAttribute<CallAttribute>() is { } rules)
                    mOperations.Add(
                        service.Path + method.Name,
                        new Operation(service, MethodInvoker.Create(method), rules)
                    );
                if (method.GetCustomAttribute<RestAttribute>() is { } rest)
                    mRest.Add(service, method, rest);
            }
        }
        foreach (var service in services)
            service.Prepare();
    }

    public async Task Answer(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        var isForm = mOperations.TryGetValue(path, out var operation);
        string body;
        try
        {
            body = isForm ? await AnswerForm(context.Request, operation!) : await mRest.Answer(context.Request);
            if (operation?.Rules.Signs != null)
                mOptions.HasRoom(true);
        }
        catch (Microsoft.Data.Sqlite.SqliteException e) when (e.SqliteErrorCode == DiskFull)
        {
            mOptions.HasRoom(false);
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
            mOptions.Log($"{path}: {e.GetType().Name}: {e.Message}\n{e.StackTrace}");
            context.Response.StatusCode = 500;
            return;
        }
        context.Response.Headers["SIGNATURE"] = Utilities.GetMd5Hash(mOptions.Secret + body);
        context.Response.ContentType = isForm ? "text/xml; charset=utf-8" : "application/json";
        await context.Response.WriteAsync(body);
    }

    private async Task<string> AnswerForm(HttpRequest request, Operation operation)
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
        return await mDatabase.Run(() => RunOnce(operation, fields));
    }

    // A post that is sent again after a lost reply bears the same stamp and signature: it gets the first answer.
    private string RunOnce(Operation operation, Dictionary<string, string> form)
    {
        var rules = operation.Rules;
        if (!string.Equals(form.GetValueOrDefault("apiKey"), mOptions.ApiKey, StringComparison.OrdinalIgnoreCase))
            throw new CallException(403, "wrong key");
        var token = form.GetValueOrDefault(rules.Token, "").ToLowerInvariant();
        var session = Sessions.Find(mDatabase, token, rules.MayBeLate);
        if (session == null && !rules.Open)
            throw new CallException(401, "no valid token");
        if (rules.Signs == null)
            return Run(operation, form, session);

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
        var body = Run(operation, form, session);
        mDatabase.Execute(
            "INSERT INTO replies VALUES (@0, @1, @2, @3, @4)",
            token,
            ticks,
            signature,
            body,
            Sessions.Now
        );
        return body;
    }

    private void CheckSignature(CallAttribute rules, Dictionary<string, string> form, string ticks, string signature)
    {
        var text = new StringBuilder(ticks).Append(mOptions.Secret).Append(form.GetValueOrDefault(rules.Token));
        foreach (var field in rules.Signs!.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            text.Append(form.GetValueOrDefault(field));
        var expected = Encoding.ASCII.GetBytes(Utilities.GetMd5Hash(text.ToString()));
        if (ticks.Length == 0 || !CryptographicOperations.FixedTimeEquals(expected, Encoding.UTF8.GetBytes(signature)))
            throw new CallException(403, "wrong signature");
    }

    private string Run(Operation operation, Dictionary<string, string> form, Session? session)
    {
        var reply = operation.Invoker.Invoke(operation.Service, new Call(form, mOptions.Secret, session));
        if (reply is null)
            return "";
        var text = XmlRecords.Write(reply, reply.GetType(), "utf-8");
        return operation.Rules.Enciphers
            ? XmlRecords.Write(DEZidaz.TripleDES.EncryptUnicode(text, mOptions.Secret)!, typeof(string), "utf-8")
            : text;
    }
}
