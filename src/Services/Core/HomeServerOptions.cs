namespace Zidaz.Services;

/// <summary>What the server is told when it starts. Keys come from the product's settings, which the game reads, too.</summary>
public sealed record HomeServerOptions
{
    /// <summary>Holds the database and the folder of outgoing mail.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Everything that the game keeps of the family; the terms and the privacy policy name it.</summary>
    public string FamilyFolder
    {
        get => field ?? DataFolder;
        init;
    }

    /// <summary>The built content.</summary>
    public required string ContentFolder { get; init; }
    public required string ProductName { get; init; }
    public required int ProductID { get; init; }
    public required string ProductVersion { get; init; }
    public required string ApiKey { get; init; }
    public required string Secret { get; init; }

    /// <summary>Key of the enciphered product configuration.</summary>
    public required string ConfigurationKey { get; init; }

    /// <summary>Whether the program has a scene; lessons leave out games without one.</summary>
    public Predicate<string> HasScene { get; init; } = _ => true;

    /// <summary>Deals questions and prizes.</summary>
    public Random Random { get; init; } = Random.Shared;

    /// <summary>The computer's.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>0 takes a free port.</summary>
    public int Port { get; init; }

    /// <summary>Delivers the content over http instead of naming the folder to the game.</summary>
    public bool DeliversOverHttp { get; init; }

    /// <summary>Hears what the server does, from any thread; never names or typed text.</summary>
    public Action<string> Log { get; init; } = _ => { };

    /// <summary>Hears what whoever looks after the game should know; like <see cref="Log"/>.</summary>
    public Action<string> Warn { get; init; } = _ => { };

    /// <summary>Hears after each call that writes whether the disk had room for it.</summary>
    public Action<bool> HasRoom { get; init; } = _ => { };

    /// <summary>Hears that the family's data was damaged and is put together again.</summary>
    public Action Rescued { get; init; } = () => { };

    /// <summary>Hears of a letter that somebody waits for and that can't be sent: the file to open.</summary>
    public Action<string> KeepsLetter { get; init; } = _ => { };
}
