namespace Zidaz.Services;

/// <summary>Configuration of the home server. The keys come from the product's settings, which the game reads, too.</summary>
public sealed record HomeServerOptions
{
    /// <summary>Folder of the database and of outgoing mail.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Folder with everything that the game stores about the family. The terms and the privacy policy show its path.</summary>
    public string FamilyFolder
    {
        get => field ?? DataFolder;
        init;
    }

    /// <summary>Folder of the built content.</summary>
    public required string ContentFolder { get; init; }
    public required string ProductName { get; init; }
    public required int ProductID { get; init; }
    public required string ProductVersion { get; init; }
    public required string ApiKey { get; init; }
    public required string Secret { get; init; }

    /// <summary>Encryption key of the product configuration.</summary>
    public required string ConfigurationKey { get; init; }

    /// <summary>Tells whether the program has a scene. Lessons leave out games without one.</summary>
    public Predicate<string> HasScene { get; init; } = _ => true;

    /// <summary>Random number generator for questions and prizes.</summary>
    public Random Random { get; init; } = Random.Shared;

    /// <summary>Source of the current time; the computer's clock by default.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Port to listen on; 0 picks a free one.</summary>
    public int Port { get; init; }

    /// <summary>True to deliver the content over HTTP; otherwise the game reads the content folder itself.</summary>
    public bool DeliversOverHttp { get; init; }

    /// <summary>Receives log messages, from any thread. They never contain names or typed text.</summary>
    public Action<string> Log { get; init; } = _ => { };

    /// <summary>Receives warnings for whoever looks after the game; otherwise like <see cref="Log"/>.</summary>
    public Action<string> Warn { get; init; } = _ => { };

    /// <summary>Called with false when the disk is full, and with true after each signed call that succeeds.</summary>
    public Action<bool> OnDiskSpaceChecked { get; init; } = _ => { };

    /// <summary>Called when the family's data was damaged: with true if it has been recovered, with false if all of it is lost.</summary>
    public Action<bool> OnRecovered { get; init; } = _ => { };

    /// <summary>Called with the file to open when an email that somebody is waiting for can't be sent.</summary>
    public Action<string> OnEmailFailed { get; init; } = _ => { };
}
