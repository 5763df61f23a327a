namespace DEZidaz;

/// <summary>A post or download on its way.</summary>
public interface IWWWAsync
{
    WebRequest? pWebRequest { get; }

    /// <summary>Null before it was sent.</summary>
    string? pURL { get; }

    ResourceType pResourceType { get; }

    bool pIsDone { get; }

    float pProgress { get; }

    string? pError { get; }

    string? pData { get; }

    byte[]? pBytes { get; }

    Texture? pTexture { get; }

    SoundClip? pAudioClip { get; }

    /// <summary>Always null: films come as bytes.</summary>
    object? pMovie { get; }

    Archive? pAssetBundle { get; }

    /// <summary>Outlives the scene that asked for it; other pictures are given up with theirs.</summary>
    bool pIsKept { get; set; }

    void Download(
        string inURL,
        ResourceType inType,
        WWWEventHandler? inCallback,
        bool inSendProgressEvents,
        bool inDisableCache,
        bool inDownloadOnly,
        bool inIgnoreAssetVersion,
        bool inProcessError
    );

    /// <summary>An archive, cached by the hash of its content.</summary>
    void DownloadBundle(
        string inURL,
        Hash128? inHash,
        WWWEventHandler? inCallback,
        bool inSendProgressEvents,
        bool inDisableCache,
        bool inDownloadOnly,
        bool inProcessError
    );

    void PostForm(ServiceRequest inRequest, WWWEventHandler? inCallback, bool inSendProgressEvents);

    /// <summary>One step of the transfer; true when it is over.</summary>
    bool Update();

    void Kill();

    /// <summary>True if it ends with the scene.</summary>
    bool OnSceneLeft();
}
