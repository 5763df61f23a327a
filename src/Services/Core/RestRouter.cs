namespace Zidaz.Services;

using System.Reflection;
using Microsoft.AspNetCore.Http;

/// <summary>REST router: finds the endpoint for a verb and a path, and runs it for the owner of the bearer token.</summary>
internal sealed class RestRouter(HomeServerOptions options, Database database)
{
    private const string Bearer = "Bearer ";

    private readonly List<Route> mRoutes = [];

    /// <summary>A REST endpoint.</summary>
    private sealed record Route(string Verb, string[] Parts, Service Service, MethodInvoker Invoker);

    public void Add(Service service, MethodInfo method, RestAttribute rest) =>
        mRoutes.Add(new Route(rest.Verb, Split(service.Path + rest.Path), service, MethodInvoker.Create(method)));

    /// <summary>Returns the reply as JSON; empty if there is none.</summary>
    public async Task<string> Handle(HttpRequest request)
    {
        var parts = Split(request.Path.Value ?? "");
        var fitting = mRoutes.FindAll(route => Matches(route.Parts, parts));
        if (fitting.Count == 0)
            throw new CallException(StatusCodes.Status404NotFound, "unknown");
        // A literal path segment takes precedence over one in braces.
        var route = fitting
            .Where(route => HttpMethods.Equals(route.Verb, request.Method))
            .MinBy(route => route.Parts.Count(IsField))
            ?? throw new CallException(StatusCodes.Status405MethodNotAllowed, $"no {request.Method}");
        var fields = route
            .Parts.Zip(parts)
            .Where(part => IsField(part.First))
            .ToDictionary(part => part.First[1..^1], part => part.Second);
        var token = request.Headers.Authorization.ToString();
        token = token.StartsWith(Bearer, StringComparison.OrdinalIgnoreCase) ? token[Bearer.Length..].Trim() : "";
        using var reader = new StreamReader(request.Body);
        var body = await reader.ReadToEndAsync();
        return await database.RunInTransaction(() => Run(route, fields, token, body));
    }

    private string Run(Route route, Dictionary<string, string> fields, string token, string body)
    {
        var session = Sessions.Find(database, token)
            ?? throw new CallException(StatusCodes.Status401Unauthorized, "no valid token");
        if (fields.TryGetValue("child", out var child))
            session = session with { ChildId = Sessions.FindChild(database, session.FamilyId, child) };
        var reply = route.Invoker.Invoke(route.Service, new Call(fields, options.Secret, session, body));
        return reply is null ? "" : JsonRecords.Write(reply);
    }

    private static string[] Split(string path) => path.Split('/', StringSplitOptions.RemoveEmptyEntries);

    private static bool Matches(string[] route, string[] path) =>
        route.Length == path.Length
        && route
            .Zip(path)
            .All(part => IsField(part.First) || part.First.Equals(part.Second, StringComparison.OrdinalIgnoreCase));

    private static bool IsField(string part) => part.StartsWith('{');
}
