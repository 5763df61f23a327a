namespace Zidaz.Tests;

using System.Text;
using Microsoft.AspNetCore.Http;
using Zidaz.Services;

/// <summary>Tests for REST endpoints: verbs, paths, bearer tokens and JSON replies.</summary>
public class RestRouterTests
{
    private enum Colour
    {
        Red,
        Blue,
    }

    private sealed class Toy
    {
        public string? Name;
        public Colour Colour;
    }

    private sealed class Toys : Service
    {
        public override string Path => "/api/v1/Toys/";

        public override string[] Migrations => ["CREATE TABLE toys (child INTEGER, name TEXT, colour INTEGER)"];

        [Rest("GET", "{child}")]
        public object List(Call call) =>
            Database.Rows(
                row => new Toy { Name = row.GetString(0), Colour = (Colour)row.GetInt32(1) },
                "SELECT name, colour FROM toys WHERE child = @0",
                call.ChildId
            );

        [Rest("GET", "best")]
        public object Best(Call call) => new Toy();

        [Rest("POST", "{child}")]
        public object? Add(Call call)
        {
            foreach (var toy in call.Json<Toy[]>())
                Database.Execute("INSERT INTO toys VALUES (@0, @1, @2)", call.ChildId, toy.Name, (int)toy.Colour);
            return null;
        }

        [Rest("DELETE", "{child}/{name}")]
        public object? Remove(Call call) =>
            Database.Execute("DELETE FROM toys WHERE child = @0 AND name = @1", call.ChildId, call["name"]) > 0;
    }

    [Test]
    public async Task ToysAreKeptForTheirFamily()
    {
        var folder = Directory.CreateTempSubdirectory("rest").FullName;
        var database = new Database(Path.Combine(folder, "home.db"));
        var table = new RequestRouter(BareServer.OptionsFor(folder, folder), database, new Toys());
        foreach (var family in new[] { 1, 2 })
        {
            database.Execute("INSERT INTO families VALUES (@0, @1, '')", family, $"family-{family}");
            database.Execute("INSERT INTO children VALUES (@0, @0, @1, '')", family, $"child-{family}");
        }
        var token = Sessions.Issue(database, 1, null);

        (string Call, string Body, string Reply)[] calls =
        [
            ("POST child-1", """[{ "name": "ball", "COLOUR": 1 }, { "name": "kite" }]""", "200 "),
            ("DELETE child-1/kite", "", "200 true"),
            ("GET child-1", "", """200 [{"Name":"ball","Colour":1}]"""),
            ("GET best", "", """200 {"Name":null,"Colour":0}"""),
            ("POST child-1", "a ball", "400 "),
            ("GET child-2", "", "403 "),
            ("GET child-1/kite/tail", "", "404 "),
            ("PUT child-1", "", "405 "),
        ];
        foreach (var (call, body, reply) in calls)
            Assert.That(await Send(call, body, "Bearer " + token), Is.EqualTo(reply), call);
        Assert.That(await Send("GET child-1", "", "Bearer nobody"), Is.EqualTo("401 "));
        database.Dispose();

        async Task<string> Send(string call, string body, string authorization)
        {
            var context = new DefaultHttpContext { Response = { Body = new MemoryStream() } };
            context.Request.Method = call.Split(' ')[0];
            context.Request.Path = "/api/v1/toys/" + call.Split(' ')[1];
            context.Request.Headers.Authorization = authorization;
            context.Request.Body = new MemoryStream(Encoding.UTF8.GetBytes(body));
            await table.Handle(context);
            return $"{context.Response.StatusCode} {Encoding.UTF8.GetString(((MemoryStream)context.Response.Body).ToArray())}";
        }
    }
}
